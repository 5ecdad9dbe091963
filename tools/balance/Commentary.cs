using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>Prints what happens in one battle.</summary>
static class Commentary
{
    public static void PrintBattle(Teams teams, BattleSetup setup)
    {
        using var battle = new SimulatedBattle(teams.Resources, teams.CreateEncounter(setup), setup.Habits, setup.Seed);
        var abilities = battle.World.Scenes.Loaded[0].Container.Resolve<VellAbilityManager>();
        abilities.OnAbilityUse += (side, alien, ability) => Print($"{side} uses ability {ability + 1} of alien {alien + 1}");
        abilities.OnAbilityCompleted += ability => Print($"{ability} is over");
        battle.System.OnReceivedDamage += (fighter, amount) => Print($"{fighter.Side} {fighter.Representation.AlienBase.BaseID} {amount:+0;-0}");
        var report = battle.Play();
        Console.WriteLine(report);

        void Print(string text)
        {
            Console.WriteLine($"{battle.World.Time.Now,6:0.0}  {FormatHealth(Side.Left)} : {FormatHealth(Side.Right)}  {text}");
        }

        string FormatHealth(Side side) => $"{battle.System.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.CurrentValue.Current,5}";
    }
}
