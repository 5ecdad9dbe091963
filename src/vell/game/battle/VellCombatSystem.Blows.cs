using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

// What matched tiles do to the enemy counts with the match; it is seen when their sparks are there.
public sealed partial class VellCombatSystem
{
    readonly List<Blow> blowsUnderWay = [];

    /// <summary>Null: blows are seen at once.</summary>
    public IBlowCarrier? BlowCarrier { get; set; }

    /// <summary>A team's health looks different, though it has not changed.</summary>
    public event Action? OnBlowLanded;

    public bool IsBlowUnderWayTo(Side side) => blowsUnderWay.Exists(blow => blow.Target == side);

    /// <summary>A team's health as it is to be seen, from 0 to 1: as if the blows that are under way had not been struck.</summary>
    public float GetDisplayedHealth(Side side)
    {
        var health = GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
        int unseen = 0;
        foreach (var blow in blowsUnderWay)
            if (blow.Target == side) unseen += blow.Loss;
        return unseen == 0 ? health.PercentageValue.Current : MathF.Min(1, (health.CurrentValue.Current + unseen) / (float)health.WholeValue);
    }

    void StrikeEnemy(IReadOnlyList<Tile> tiles, int amount)
    {
        // Tiles still fall when the fight is decided; the beaten are left alone.
        if (IsDecided) return;
        if (BlowCarrier == null)
        {
            TakeDamage(Side.Right, amount, animate: false);
            return;
        }
        int final = GetFinalDamage(Side.Right, amount);
        var fighter = EnemyCharacterBattleController;
        var health = RightTeamFacade.CombatTeam.TeamHealth;
        // The last blow, too, is seen before its end.
        var hold = CombatPhaseManager.RequestHoldPhaseLens();
        var blow = new Blow(Side.Right, Math.Min(final, health.CurrentValue.Current), landed =>
        {
            blowsUnderWay.Remove(landed);
            hold.Finish();
            World.Notify(OnBlowLanded);
            ShowHit(fighter, final, amount, animate: false);
        });
        blowsUnderWay.Add(blow);
        health.RemoveValue(final);
        if (final > 0) TellHealthChange(fighter, final);
        BlowCarrier.Carry(blow, tiles);
    }
}
