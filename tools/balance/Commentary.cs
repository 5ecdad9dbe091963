/*
 * Plays a single battle and prints a running account of it. PrintBattle creates the battle,
 * attaches handlers to its events and only then calls Play, so that they are in place before the
 * first event. The handlers share lastHealth, against which each change of health is judged.
 */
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
        abilities.OnAbilityCompleted += ability => Print($"{ability} has ended");
        var lastHealth = Enum.GetValues<Side>().ToDictionary(static side => side, GetHealth);
        battle.System.OnReceivedDamage += (fighter, amount) =>
        {
            // The amount is positive for both hits and healing, but only a hit lowers the health.
            bool isHit = GetHealth(fighter.Side) < lastHealth[fighter.Side];
            // Must follow every change. From 100, a hit to 60 and then a heal to 80 would both
            // print '-' if this stayed at 100, since 80 < 100.
            lastHealth[fighter.Side] = GetHealth(fighter.Side);
            Print($"{fighter.Side} {fighter.Representation.AlienBase.BaseID} {(isHit ? '-' : '+')}{amount}");
        };
        Console.WriteLine("Each line: time in seconds; health of the player (Left) and of the computer (Right); what happens");
        var report = battle.Play();
        // HasEnded is tested first, because PlayerWon alone can't tell an unfinished battle from a
        // decided one.
        Console.WriteLine($"{(!report.HasEnded ? "Nobody" : report.PlayerWon ? "The player" : "The computer")} won after {report.Seconds:0} s");

        void Print(string text) => Console.WriteLine($"{battle.World.Time.Now,6:0.0}  {GetHealth(Side.Left),5} : {GetHealth(Side.Right),5}  {text}");

        int GetHealth(Side side) => battle.System.GetTeamFacadeForSide(side).CombatTeam.TeamHealth.CurrentValue.Current;
    }
}
