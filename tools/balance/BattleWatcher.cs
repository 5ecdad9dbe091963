using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Records the course of a battle. Must be created when the fight begins.</summary>
sealed class BattleWatcher
{
    readonly World world;
    readonly VellCombatSystem system;
    readonly float began;
    float playerNotAheadUntil, computerNotAheadUntil, playersLargestLead, computersLargestLead;
    ActionCounts player;

    public BattleWatcher(World world, VellCombatSystem system)
    {
        (this.world, this.system, began) = (world, system, world.Time.Now);
        var container = world.Scenes.Loaded[0].Container;
        container.Resolve<VellAbilityManager>().OnAbilityUse += (side, _, ability) =>
        {
            if (side == Side.Left) Count(ability);
        };
        container.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (side, _) =>
        {
            if (side == Side.Left) player.Changes++;
        };
    }

    public float Seconds => world.Time.Now - began;

    /// <summary>To be called after every frame.</summary>
    public void Watch()
    {
        float lead = HealthOf(Side.Left) - HealthOf(Side.Right);
        if (lead <= 0) playerNotAheadUntil = Seconds;
        if (lead >= 0) computerNotAheadUntil = Seconds;
        playersLargestLead = Math.Max(playersLargestLead, lead);
        computersLargestLead = Math.Max(computersLargestLead, -lead);
    }

    public BattleCourse GetCourse(bool playerWon) =>
        playerWon ? new(playerNotAheadUntil, computersLargestLead, player) : new(computerNotAheadUntil, playersLargestLead, player);

    void Count(int ability)
    {
        if (ability == 0) player.First++;
        else if (ability == 1) player.Middle++;
        else player.Third++;
    }

    float HealthOf(Side side) => system.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
