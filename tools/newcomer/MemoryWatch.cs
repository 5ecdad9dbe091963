using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Game.Battle;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Server;

namespace Vell.Newcomer;

/// <summary>Repeatedly goes from the menu to the map, to a battle and back, and checks whether the memory in use grows.</summary>
static class MemoryWatch
{
    /// <summary>The first rounds, in which the memory may grow.</summary>
    const int WarmUpRounds = 5;

    const int FramesPerSecond = 30, MaxWaitSeconds = 600, MaxSecondsOnMap = 120;

    /// <summary>By what factor the memory may grow: later rounds lead to other planets and aliens, whose pictures stay loaded.</summary>
    const double MaxGrowth = 1.1;

    /// <summary>Returns the exit code: 1 if the memory has grown or an error was logged, otherwise 0.</summary>
    public static int Play(int rounds)
    {
        var game = LocalGame.Start(seed: 1);
        // Turns the log on. Release builds silence it by default, and errors wouldn't be counted.
        Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
        var world = game.World;
        var robot = world.Container.Resolve<Robot>();
        game.Open(MenuScene.Name);
        StepUntil(() => IsIn(MenuScene.Name));
        // Skips the tutorial, because it doesn't let a new player leave the map.
        var tutorialEnd = world.Scenes.Active!.Container.Resolve<TutorialTracker>().ForceFinishAllPhases();
        StepUntil(() => !tutorialEnd.IsPending());
        long memoryBefore = 0, memoryNow = 0;
        Console.WriteLine("Memory in use after each round from the menu to the map, to a battle and back");
        for (int round = 1; round <= rounds; round++)
        {
            robot.IsPlaying = true;
            StepUntil(() => IsIn(BattleScene.Name));
            var combat = world.Scenes.Active!.Container.Resolve<VellCombatSystem>();
            StepUntil(() => combat.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
            // Wins the battle: the next hit of the player's side does this damage, whatever amount it is called with.
            combat.SetDamageOverrideForSide(VellCombatSystem.Side.Left, 100_000);
            combat.TakeDamage(VellCombatSystem.Side.Right, 1, animate: true);
            StepUntil(() => IsIn(MapScene.Name));
            for (int second = 0; !IsIn(MenuScene.Name); second++)
            {
                // The map can't be left during a dialogue or the question for the player's age, so the robot has to answer them first.
                robot.IsPlaying = robot.DialogueBox != null
                    || world.Scenes.Find<AgeGateModal>(includeInactive: false) is { ModalFullyOpen: true };
                if (second > MaxSecondsOnMap) throw new TimeoutException("Escape doesn't lead from the map to the menu");
                // Escape leads back, from the map to the menu.
                Step(FramesPerSecond, new() { KeysPressed = { Key.Escape } });
            }
            Step(2 * FramesPerSecond);
            memoryNow = GC.GetTotalMemory(forceFullCollection: true);
            if (round <= WarmUpRounds) memoryBefore = memoryNow;
            Console.WriteLine($"{round,4}: {memoryNow / 1024,8:N0} KB");
        }
        game.Quit();
        bool hasGrown = memoryNow > memoryBefore * MaxGrowth;
        if (hasGrown) Console.WriteLine($"The memory has grown by {memoryNow * 100 / memoryBefore - 100} % since round {WarmUpRounds}");
        return game.ErrorCount == 0 && !hasGrown ? 0 : 1;

        bool IsIn(string scene) => world.Scenes.Active is { HasServices: true } active && active.Name == scene;

        void StepUntil(Func<bool> condition)
        {
            for (int frame = 0; !condition(); frame++)
            {
                if (frame > FramesPerSecond * MaxWaitSeconds) throw new TimeoutException($"The game is stuck in {world.Scenes.Active?.Name}. Texts on the screen: {GetVisibleTexts()}");
                Step(1);
            }
        }

        string GetVisibleTexts() => string.Join(" | ", world.Scenes.Loaded.SelectMany(static scene => scene.Roots)
            .SelectMany(static root => root.GetAllInChildren<Label>()).Where(static label => label.IsActiveAndEnabled).Select(static label => label.Text));

        // Runs frames. Only the first one gets the input.
        void Step(int frames, InputState? input = null)
        {
            for (; frames > 0; frames--, input = null) world.Frame(1.0 / FramesPerSecond, input ?? new());
        }
    }
}
