using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>Carries damage to the other side: either a shot, or the blow of a melee attack, which starts at its target.</summary>
public sealed class VellProjectile : VantrelInitializableBehaviour, IBattleObject
{
    const float NoSpeed = .0001f, PitchVariation = .05f;

    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly EffectPool effects = null!;
    [InjectOptional] readonly AudioPlayer? audioPlayer;

    /// <summary>The speed, as the distance per 1/60 s.</summary>
    [Authored] internal float moveSpeed = .25f;
    [Authored] internal SceneObject? hitEffectTemplate;
    [Authored] internal AudioClip? fireEffect, loopEffect, impactEffect;
    int damage;
    Deferred? toResolve;
    Lens? loopingClipLens;
    Side side;
    bool sideAssigned;

    /// <summary>The look of the ability that fired the projectile.</summary>
    internal AbilityArt? Art;

    /// <summary>Whether the projectile is the blow of a melee attack, which starts at its target instead of flying there.</summary>
    internal bool IsBlow;

    public Vector3 LastPosition { get; private set; }
    public Vector3 CurrPosition => Transform.Position;

    /// <summary>The side that has fired or reflected the projectile. A projectile that changes sides turns around.</summary>
    public Side Side
    {
        get => side;
        set
        {
            if (sideAssigned && value != side) TurnAround();
            (side, sideAssigned) = (value, true);
        }
    }

    public void DoMovement()
    {
        LastPosition = Transform.Position;
        float direction = side == Side.Left ? 1 : -1;
        Transform.Position += new Vector3(moveSpeed * direction * World.Time.FixedDelta * Battlefield.StepsPerSecond, 0, 0);
    }

    public void DoPayLoad(IBattleObject other)
    {
        var target = side.Opposite();
        // Destroyed first, and resolved in any case: if the hit fails, the projectile must be gone and its ability must not wait for it.
        Object.Destroy();
        try
        {
            combatSystem.TakeDamage(target, damage, animate: false);
        }
        finally
        {
            toResolve?.Resolve();
        }
        ShowHit(combatSystem.GetCharacterControllerForSide(target));
        Play(impactEffect);
    }

    protected override void Initialized()
    {
        Play(fireEffect);
        if (loopEffect != null) loopingClipLens = audioPlayer?.PlayLoopingClip(loopEffect, CVXAudioClipType.Gameplay, volume: 1);
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref loopingClipLens);

    void ShowHit(VellCharacterBattleController target)
    {
        if (hitEffectTemplate == null) return;
        var effect = effects.Show(hitEffectTemplate, Transform.Position);
        if (target.Get<FighterPicture>() is { } picture) effect.Get<HitEffect>()?.LandOn(picture, Art, IsBlow);
    }

    void Play(AudioClip? clip)
    {
        if (clip != null) audioPlayer?.PlayVaried(clip, CVXAudioClipType.Gameplay, volume: 1, PitchVariation);
    }

    void TurnAround() => Transform.LocalScale *= new Vector3(-1, 1, 1);

    public sealed class Factory(Instantiator instantiator, VellGameSettings gameSettings)
    {
        /// <param name="speed">0 means the side's speed from the settings.</param>
        public VellProjectile Create(Side side, SceneObject template, Transform parent, Vector3 position, int damage, float speed, Deferred? toResolve)
        {
            var projectile = instantiator.Copy<VellProjectile>(template, parent);
            (projectile.Transform.Position, projectile.Transform.Rotation) = (position, Quaternion.Identity);
            projectile.Side = side;
            (projectile.damage, projectile.toResolve) = (damage, toResolve);
            float defaultSpeed = side == Side.Left ? gameSettings.ProjectileSpeed : gameSettings.EnemyProjectileSpeed;
            projectile.moveSpeed = speed <= NoSpeed ? defaultSpeed : speed;
            // Templates face right, where the left side shoots.
            if (side == Side.Right) projectile.TurnAround();
            return projectile;
        }
    }
}
