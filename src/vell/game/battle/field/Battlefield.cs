using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>
/// Decides in every fixed step, after the fighters have moved, which fighter may strike first, what a shot hits, and who stands in an effect zone.
/// Only x positions matter.
/// </summary>
[CallbackOrder(Fixed = 100)]
public sealed class Battlefield : VantrelInitializableBehaviour
{
    /// <summary>Fighters that are closer than this can strike each other.</summary>
    public const float MeleeRange = 10;

    /// <summary>Speeds in battle are distances per step of 1/60 s.</summary>
    public const float StepsPerSecond = 60;

    [Inject] readonly VellProjectile.Factory projectileFactory = null!;
    [Inject] readonly VellAreaEffect.Factory areaEffectFactory = null!;
    [Inject] readonly VellCharacterContainer characterContainer = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellGameSettings gameSettings = null!;

    readonly List<IBattleObject> leftProjectiles = [], rightProjectiles = [], projectilesCollided = [];

    /// <summary>The fighters that have run into range to strike, in the order of their arrival.</summary>
    readonly List<VellCharacterBattleController> meleeCollided = [];

    /// <summary>Lenses that keep the attacked fighters in place until all strikes are over.</summary>
    readonly List<Lens> meleeCollidedLens = [];
    readonly List<VellEffectTrigger> _effectTriggers = [];
    float battleFieldLength;

    /// <summary>The distance between the homes of the two sides.</summary>
    public float BattleFieldLength
    {
        get
        {
            Initialize();
            return battleFieldLength;
        }
    }

    public bool AreShotsUnderWay => leftProjectiles.Count + rightProjectiles.Count > 0;

    /// <param name="speed">0 means the side's speed from the settings.</param>
    /// <param name="toResolve">Resolved when the shot hits.</param>
    public VellProjectile SpawnBattlefieldObject(Vector3 position, Side side, SceneObject template, int damage, float speed, Deferred? toResolve)
    {
        var projectile = projectileFactory.Create(side, template, characterContainer.Transform, position, damage, speed, toResolve);
        (side == Side.Left ? leftProjectiles : rightProjectiles).Add(projectile);
        return projectile;
    }

    /// <param name="toResolve">Resolved at once, because the zone lasts on its own.</param>
    public VellAreaEffect SpawnBattlefieldEffect(
        Side side, VellAreaEffect.EffectZones zone, SceneObject template, AlienStats stats, Deferred? toResolve)
    {
        var effect = areaEffectFactory.Create(zone, side, template, stats);
        toResolve?.Resolve();
        return effect;
    }

    public void AddEffectTrigger(VellEffectTrigger trigger) => _effectTriggers.Add(trigger);
    public void RemoveEffectTrigger(VellEffectTrigger trigger) => _effectTriggers.Remove(trigger);

    /// <summary>Removes all effect zones. Shots fly on.</summary>
    public void Clear()
    {
        // Destroyed zones remove themselves from the list, but only at the end of the frame.
        foreach (var trigger in _effectTriggers) trigger.Object.Destroy();
    }

    /// <summary>Whether the player's fighter strikes first: if it is faster than the enemy's, or equally fast.</summary>
    public bool PlayerIsFaster() => SpeedOf(combatSystem.PlayerCharacterBattleController) >= SpeedOf(combatSystem.EnemyCharacterBattleController);

    public bool IsAnyoneDead() => combatSystem.CombatPhaseManager.CheckCombatEndConditions();

    internal static float GapBetween(VellCharacterBattleController one, VellCharacterBattleController other) =>
        MathF.Abs(one.Transform.LocalPosition.X - other.Transform.LocalPosition.X);

    protected override void Initialized() => battleFieldLength = gameSettings.CombatDistance;

    protected override void FixedFrame()
    {
        var (player, enemy) = (combatSystem.PlayerCharacterBattleController, combatSystem.EnemyCharacterBattleController);
        if (!player.IsAlive() || !enemy.IsAlive()) return;
        UpdateMelee(player, enemy);
        foreach (var trigger in _effectTriggers) trigger.ReleaseAllBut(player, enemy);
        UpdateEffectTriggers(player);
        UpdateEffectTriggers(enemy);
        // Left before right: a shot that the enemy reflects joins the right list and already flies back in this step.
        MoveProjectiles(leftProjectiles, enemy, rightProjectiles);
        MoveProjectiles(rightProjectiles, player, leftProjectiles);
        DeliverPayLoads();
    }

    void UpdateMelee(VellCharacterBattleController player, VellCharacterBattleController enemy)
    {
        bool isAnyoneDead = IsAnyoneDead();
        if (!isAnyoneDead && GapBetween(player, enemy) < MeleeRange)
        {
            JoinMelee(player, enemy);
            JoinMelee(enemy, player);
        }
        if (meleeCollided.Count > 0) LetStrike(FindStriker(), isAnyoneDead);
        if (meleeCollided.Count == 0) meleeCollidedLens.FlushLenses();
    }

    void JoinMelee(VellCharacterBattleController fighter, VellCharacterBattleController opponent)
    {
        if (!fighter.ReadyingAttack || meleeCollided.Contains(fighter)) return;
        meleeCollided.Add(fighter);
        meleeCollidedLens.Add(opponent.BeingAttackedManager.CreateLens());
    }

    void LetStrike(VellCharacterBattleController striker, bool isAnyoneDead)
    {
        if (striker.DoingAttack) return;
        if (isAnyoneDead || !striker.ReadyingAttack) meleeCollided.Remove(striker);
        else striker.TriggerAttack();
    }

    VellCharacterBattleController FindStriker()
    {
        var firstSide = PlayerIsFaster() ? Side.Left : Side.Right;
        foreach (var fighter in meleeCollided)
            if (fighter.Side == firstSide) return fighter;
        return meleeCollided[0];
    }

    void UpdateEffectTriggers(VellCharacterBattleController fighter)
    {
        for (int i = 0; i < _effectTriggers.Count; i++)
        {
            var trigger = _effectTriggers[i];
            if (!trigger.IsAlive()) continue;
            if (!trigger.Contains(fighter) && trigger.Intersects(fighter)) trigger.OnEnter(fighter);
            if (trigger.Contains(fighter) && !trigger.Intersects(fighter)) trigger.OnExit(fighter);
        }
    }

    void MoveProjectiles(List<IBattleObject> projectiles, VellCharacterBattleController target, List<IBattleObject> reflectedProjectiles)
    {
        for (int i = projectiles.Count - 1; i >= 0; i--)
        {
            var projectile = projectiles[i];
            projectile.DoMovement();
            if (!HasReached(target, projectile)) continue;
            if (!target.Reflecting.Current)
            {
                projectilesCollided.Add(projectile);
                continue;
            }
            projectile.Side = target.Side;
            reflectedProjectiles.Add(projectile);
            projectiles.RemoveAt(i);
        }
    }

    /// <summary>
    /// Whether the projectile has met or passed the target, however far either moves in one step. A projectile that is already behind its target
    /// counts as well: after a swap of aliens it would otherwise fly on for ever, and the ability that waits for its hit would never end.
    /// </summary>
    static bool HasReached(VellCharacterBattleController target, IBattleObject projectile)
    {
        float direction = projectile.Side == Side.Left ? 1 : -1;
        return (projectile.LastPosition.X - target.LastPosition.X) * direction >= 0
            || (projectile.CurrPosition.X - target.CurrPosition.X) * direction >= 0;
    }

    void DeliverPayLoads()
    {
        while (projectilesCollided is [var projectile, ..])
        {
            // Removed first: if its hit throws an exception, it must not hit again in every step.
            projectilesCollided.RemoveAt(0);
            leftProjectiles.Remove(projectile);
            rightProjectiles.Remove(projectile);
            // A projectile finds its target itself and ignores the argument.
            projectile.DoPayLoad(projectile);
        }
    }

    static float SpeedOf(VellCharacterBattleController fighter)
    {
        float speed = fighter.Stats.GetStat(AlienStatType.Speed).TotalStatValue;
        foreach (var augmentation in fighter.StatAugmentations)
            if (augmentation.Stat == VellBuffCombatStatAugmentor.Stat.AttackSpeed) speed *= augmentation.Value;
        return speed;
    }
}
