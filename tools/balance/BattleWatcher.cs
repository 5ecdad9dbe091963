using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Watches a battle from the moment that the fight begins.</summary>
sealed class BattleWatcher
{
    readonly World world;
    readonly VellCombatSystem system;
    readonly float began;
    float playerNotAhead, computerNotAhead, playersLead, computersLead;
    Deeds player;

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
        if (lead <= 0) playerNotAhead = Seconds;
        if (lead >= 0) computerNotAhead = Seconds;
        playersLead = Math.Max(playersLead, lead);
        computersLead = Math.Max(computersLead, -lead);
    }

    public BattleCourse Tell(bool playerWon) =>
        playerWon ? new(playerNotAhead, computersLead, player) : new(computerNotAhead, playersLead, player);

    void Count(int ability)
    {
        if (ability == 0) player.First++;
        else if (ability == 1) player.Middle++;
        else player.Third++;
    }

    float HealthOf(Side side) => system.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.PercentageValue.Current;
}
