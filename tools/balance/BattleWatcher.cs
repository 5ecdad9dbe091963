using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Records the course of a battle. Must be created when the fight begins. The player is on the left, the computer on the right.</summary>
sealed class BattleWatcher
{
    readonly World world;
    readonly VellCombatSystem combatSystem;
    readonly float startTime;

    /// <summary>The last moment at which the side wasn't ahead, in seconds from the start of the fight.</summary>
    float playerAheadSince, computerAheadSince;

    /// <summary>As shares of the full health.</summary>
    float playerLargestLead, computerLargestLead;
    ActionCounts playerActions;

    public BattleWatcher(World world, VellCombatSystem combatSystem)
    {
        (this.world, this.combatSystem, startTime) = (world, combatSystem, world.Time.Now);
        var container = world.Scenes.Loaded[0].Container;
        container.Resolve<VellAbilityManager>().OnAbilityUse += (side, _, ability) =>
        {
            if (side == Side.Left) CountAbility(ability);
        };
        container.Resolve<VellCharacterBattleManager>().OnCharacterSwitch += (side, _) =>
        {
            if (side == Side.Left) playerActions.Swaps++;
        };
    }

    /// <summary>The duration of the fight so far.</summary>
    public float Seconds => world.Time.Now - startTime;

    /// <summary>To be called after every frame.</summary>
    public void Watch()
    {
        float lead = GetHealth(Side.Left) - GetHealth(Side.Right);
        if (lead <= 0) playerAheadSince = Seconds;
        if (lead >= 0) computerAheadSince = Seconds;
        playerLargestLead = Math.Max(playerLargestLead, lead);
        computerLargestLead = Math.Max(computerLargestLead, -lead);
    }

    public BattleCourse GetCourse(bool playerWon) =>
        playerWon ? new(playerAheadSince, computerLargestLead, playerActions) : new(computerAheadSince, playerLargestLead, playerActions);

    /// <param name="ability">Its index, from 0 to 2.</param>
    void CountAbility(int ability)
    {
        if (ability == 0) playerActions.First++;
        else if (ability == 1) playerActions.Second++;
        else playerActions.Third++;
    }

    /// <summary>Returns the team's health as a share of its full health.</summary>
    float GetHealth(Side side) => combatSystem.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
