using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Plays an effect on the alien in the shot that was hit.</summary>
public sealed class AttackFXSpawner : Component, IBoutViewLifetimeListener, IBoutViewCombatEffectListener
{
    [Inject] readonly ParticleEffectLibrary particleEffectLibrary = null!;

    readonly List<ParticleEffect> spawned = [];
    IBoutViewInfo? currentInfo;

    public void BoutViewActivating(IBoutViewInfo info) => currentInfo = info;

    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        currentInfo = null;
        // Iterates over a copy, because each effect leaves the list when it ends.
        foreach (var effect in spawned.ToArray()) effect.BeginRelease(finishInstantly: true).Finish();
        spawned.Clear();
    }

    public void SpawnEffect(Direction direction, ShotEffectInfo info)
    {
        var rig = direction == Direction.Left ? currentInfo?.LeftTork : currentInfo?.RightTork;
        if (!rig.IsAlive() || info.RequestedEffect == null) return;
        var effect = particleEffectLibrary.GetFactoryForProfile(info.RequestedEffect).Create(rig.EffectsParent, SaucerRider.EffectOrder, Layers.Battle);
        spawned.Add(effect);
        effect.HasBegunFinish.Done(release => release.Always(() => spawned.Remove(effect)));
    }
}
