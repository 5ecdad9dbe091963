using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>Lays an effect zone on the battle line. The zone lasts; the ability goes on at once.</summary>
public sealed class VellAbilitySpawnAreaEffectZone : VellAbilitySegment
{
    [Inject] readonly Battlefield battlefield = null!;

    [Authored] internal VellTargetSelector? _ownerOfEffect;
    [Authored] internal VellAreaEffect.EffectZones _spawnAtZone;
    [Authored] internal SceneObject resource = null!;
    [Authored] internal List<SceneObject> Responders = [];

    public override IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => SegmentOf(Spawn, extras);

    IEnumerator Spawn(Deferred done, IVantrelWrapper? extras)
    {
        var ability = Ability;
        battlefield.SpawnBattlefieldEffect(ability.Side, _spawnAtZone, resource, ability.Stats, done);
        while (done.IsPending()) yield return null;
        Emit(Responders);
    }
}
