using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>
/// Plays bouts of the star map in the real game, including their scripting. A robot plays them with one finger.
/// </summary>
/// <param name="rest">How long the robot rests after each move, in seconds. Null for the usual rest of players who meet the bout.</param>
/// <param name="plain">Whether to leave out the scripting of the bouts.</param>
sealed class StarMapBattles(int threads, int first, float? rest, bool plain)
{
    const int FramesPerSecond = 30, LongestSeconds = 900;

    /// <summary>By how many percentage points the wins of a bout may differ from their target.</summary>
    const int Tolerance = 8;

    readonly record struct Report(bool HasEnded, bool PlayerWon, float Seconds, int Errors);

    /// <summary>Plays the bouts and prints their results. Returns false if an error was logged or a bout didn't end.</summary>
    public bool Run(IEnumerable<TrialBout> bouts, int fights)
    {
        bool hasPassed = true;
        Console.WriteLine($"{"",-24} wins  aim       seconds  longest");
        foreach (var bout in bouts)
        {
            var expected = LastBattleTarget.Find(bout.Name);
            var reports = new Report[fights];
            int next = -1;
            var workers = Enumerable.Range(0, threads).Select(_ => new Thread(Work)).ToList();
            workers.ForEach(static worker => worker.Start());
            workers.ForEach(static worker => worker.Join());
            int unfinished = reports.Count(static report => !report.HasEnded), errors = reports.Sum(static report => report.Errors);
            hasPassed &= unfinished + errors == 0;
            double wins = reports.Average(static report => report.PlayerWon ? 100.0 : 0);
            bool hasAim = !plain && rest == null && expected.Wins >= 0;
            string aim = !hasAim ? "" : $"{expected.Wins} {(Math.Abs(wins - expected.Wins) > Tolerance ? "<--" : "")}";
            Console.WriteLine($"{bout.Name,-24} {wins,3:0} %  {aim,-7} {reports.Average(static report => report.Seconds),9:0}  "
                + $"{reports.Max(static report => report.Seconds),7:0}{(unfinished > 0 ? $"  {unfinished} without an end" : "")}{(errors > 0 ? $"  {errors} errors" : "")}");

            void Work()
            {
                for (int i; (i = Interlocked.Increment(ref next)) < fights;) reports[i] = Fight(bout.Name, first + i, rest ?? expected.Rest);
            }
        }
        return hasPassed;
    }

    Report Fight(string name, int seed, float pause)
    {
        var game = QuietGame.Start(seed: seed);
        var world = game.World;
        IPromise? end = null;
        world.Container.Resolve<Destination>().Open(BattleScene.Name, services =>
        {
            var bout = TrialBout.Find(world.Resources, name).MakeNextBattle(services);
            if (plain) bout.EncounterScripting = null;
            end = bout.CompletionPromise;
        });
        var robot = world.Container.Resolve<Robot>();
        (robot.IsPlaying, robot.RestBetweenMoves) = (true, pause);
        int combatFrames = 0;
        bool playerWon = false;
        for (int frame = 0; end?.IsPending() != false && frame < LongestSeconds * FramesPerSecond; frame++)
        {
            world.Frame(1.0 / FramesPerSecond, new());
            if (world.Scenes.Find(BattleScene.Name) is not { HasServices: true } battle) continue;
            var combat = battle.Container.Resolve<VellCombatSystem>();
            if (combat.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat) combatFrames++;
            playerWon = combat.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current < 1;
        }
        var report = new Report(end?.IsPending() == false, playerWon, combatFrames / (float)FramesPerSecond, game.ErrorCount);
        game.Quit();
        return report;
    }
}
