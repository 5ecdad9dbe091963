using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

// Blows of matched tiles: the damage counts as soon as the tiles are matched, but it is shown only when the sparks that fly from them reach the enemy.
public sealed partial class VellCombatSystem
{
    readonly List<Blow> blowsUnderWay = [];

    /// <summary>If null, blows are shown at once.</summary>
    public IBlowCarrier? BlowCarrier { get; set; }

    /// <summary>Raised when a blow is shown, so that health bars update. The team's health itself was reduced earlier.</summary>
    public event Action? OnBlowLanded;

    public bool IsBlowUnderWayTo(Side side) => blowsUnderWay.Exists(blow => blow.Target == side);

    /// <summary>Returns the health to display for a side, between 0 and 1. Blows that haven't landed yet are not subtracted.</summary>
    public float GetDisplayedHealth(Side side)
    {
        var health = GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
        int pendingDamage = 0;
        foreach (var blow in blowsUnderWay)
            if (blow.Target == side) pendingDamage += blow.Loss;
        return pendingDamage == 0 ? health.PercentageValue.Current : MathF.Min(1, (health.CurrentValue.Current + pendingDamage) / (float)health.WholeValue);
    }

    void StrikeEnemy(IReadOnlyList<Tile> tiles, int damageBeforeBuffs)
    {
        // Tiles may still fall and match after the fight is decided. They must not hurt the beaten team any more.
        if (IsDecided) return;
        if (BlowCarrier == null)
        {
            TakeDamage(Side.Right, damageBeforeBuffs, animate: false);
            return;
        }
        int finalDamage = GetFinalDamage(Side.Right, damageBeforeBuffs);
        var fighter = EnemyCharacterBattleController;
        var health = RightTeamFacade.CombatTeam.TeamHealth;
        // Holds the phase until the blow has landed, so that even the final blow is shown before the fight ends.
        var phaseHold = CombatPhaseManager.RequestHoldPhaseLens();
        var blow = new Blow(Side.Right, Math.Min(finalDamage, health.CurrentValue.Current), landedBlow =>
        {
            blowsUnderWay.Remove(landedBlow);
            phaseHold.Finish();
            World.Notify(OnBlowLanded);
            ShowHit(fighter, finalDamage, damageBeforeBuffs, animate: false);
        });
        blowsUnderWay.Add(blow);
        health.RemoveValue(finalDamage);
        if (finalDamage > 0) NotifyHealthChange(fighter, finalDamage);
        BlowCarrier.Carry(blow, tiles);
    }
}
