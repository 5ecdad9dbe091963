using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Prints what happens in one bout.</summary>
static class Commentary
{
    public static void Follow(Teams teams, BattleSetup bout)
    {
        using var battle = new SimulatedBattle(teams.Resources, teams.CreateEncounter(bout), bout.Habits, bout.Seed);
        var abilities = battle.World.Scenes.Loaded[0].Container.Resolve<VellAbilityManager>();
        abilities.OnAbilityUse += (side, alien, ability) => Print($"{side} uses ability {ability + 1} of alien {alien + 1}");
        abilities.OnAbilityCompleted += ability => Print($"{ability} is over");
        battle.System.OnReceivedDamage += (fighter, amount) => Print($"{fighter.Side} {fighter.Representation.AlienBase.BaseID} {amount:+0;-0}");
        Console.WriteLine(battle.Play());

        void Print(string text)
        {
            Console.WriteLine($"{battle.World.Time.Now,6:0.0}  {Health(Side.Left)} : {Health(Side.Right)}  {text}");
        }

        string Health(Side side) => $"{battle.System.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.CurrentValue.Current,5}";
    }
}
