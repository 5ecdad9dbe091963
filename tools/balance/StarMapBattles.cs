using Kestra.Vantrel.Util.Promise;
using Vell.App;
using Vell.Game.Battle;

namespace Vell.Balance;

/// <summary>
/// Plays battles of the star map in the real game, including their scripting, which is what gives some battles rules of their own. A robot
/// plays them with one finger.
/// </summary>
/// <param name="restSeconds">How long the robot rests after each move. Null for the usual rest of players who meet the battle.</param>
/// <param name="withoutScripting">Whether to leave out the scripting of the battles.</param>
sealed class StarMapBattles(int threads, int firstSeed, float? restSeconds, bool withoutScripting)
{
    const int FramesPerSecond = 30, MaxSeconds = 900;

    /// <summary>By how many percentage points the share of battles won may differ from its target.</summary>
    const int Tolerance = 8;

    readonly record struct Report(bool HasEnded, bool PlayerWon, float Seconds, int Errors);

    /// <summary>Plays each battle several times and prints the results. Returns false if an error was logged or a battle didn't end.</summary>
    public bool Run(IEnumerable<TrialBout> battles, int repetitions)
    {
        bool hasPassed = true;
        Console.WriteLine($"{"battle",-24}   won  target    seconds  longest");
        foreach (var battle in battles)
        {
            var target = DifficultyTarget.Find(battle.Name);
            var reports = Simulation.Run(repetitions, threads, i => Fight(battle.Name, firstSeed + i, restSeconds ?? target.Rest));
            int unfinishedCount = reports.Count(static report => !report.HasEnded), errorCount = reports.Sum(static report => report.Errors);
            hasPassed &= unfinishedCount + errorCount == 0;
            double winPercentage = reports.Average(static report => report.PlayerWon ? 100.0 : 0);
            // The targets are for battles with their scripting and with the usual rest.
            bool hasTarget = !withoutScripting && restSeconds == null && target.Wins >= 0;
            string targetText = !hasTarget ? "" : $"{target.Wins} {(Math.Abs(winPercentage - target.Wins) > Tolerance ? "<--" : "")}";
            Console.WriteLine($"{battle.Name,-24} {winPercentage,3:0} %  {targetText,-7} {reports.Average(static report => report.Seconds),9:0}  "
                + $"{reports.Max(static report => report.Seconds),7:0}{(unfinishedCount > 0 ? $"  {unfinishedCount} didn't end" : "")}{(errorCount > 0 ? $"  {errorCount} errors" : "")}");
        }
        return hasPassed;
    }

    Report Fight(string name, int seed, float restBetweenMoves)
    {
        var game = QuietGame.Start(seed: seed);
        var world = game.World;
        // Null until the battle is prepared.
        IPromise? completion = null;
        world.Container.Resolve<Destination>().Open(BattleScene.Name, services =>
        {
            var encounter = TrialBout.Find(world.Resources, name).MakeNextBattle(services);
            if (withoutScripting) encounter.EncounterScripting = null;
            completion = encounter.CompletionPromise;
        });
        var robot = world.Container.Resolve<Robot>();
        (robot.IsPlaying, robot.RestBetweenMoves) = (true, restBetweenMoves);
        int combatFrames = 0;
        bool playerWon = false;
        for (int frame = 0; completion?.IsPending() != false && frame < MaxSeconds * FramesPerSecond; frame++)
        {
            world.Frame(1.0 / FramesPerSecond, input: new());
            if (world.Scenes.Find(BattleScene.Name) is not { HasServices: true } scene) continue;
            var combat = scene.Container.Resolve<VellCombatSystem>();
            if (combat.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat) combatFrames++;
            playerWon = combat.RightTeamFacade.CombatTeam.TeamHealth.CurrentValue.Current < 1;
        }
        var report = new Report(completion?.IsPending() == false, playerWon, combatFrames / (float)FramesPerSecond, game.ErrorCount);
        game.Quit();
        return report;
    }
}
