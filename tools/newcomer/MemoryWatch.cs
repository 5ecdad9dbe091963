using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Game.Battle;
using Vell.Game.Profile;
using Vell.Game.Tutorial;
using Vell.Server;

namespace Vell.Newcomer;

/// <summary>Repeatedly goes from the menu to the map, to a bout and back, and checks whether the memory in use grows.</summary>
static class MemoryWatch
{
    const int WarmUp = 5;

    /// <summary>By what factor the memory may grow: later rounds lead to other planets and aliens, whose pictures stay loaded.</summary>
    const double Tolerance = 1.1;

    public static int Play(int rounds)
    {
        var game = LocalGame.Start(seed: 1);
        Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
        var world = game.World;
        var robot = world.Container.Resolve<Robot>();
        game.Open(MenuScene.Name);
        Until(() => IsIn(MenuScene.Name));
        // Skips the tutorial, because it doesn't let a new player leave the map.
        var lessons = world.Scenes.Active!.Container.Resolve<TutorialTracker>().ForceFinishAllPhases();
        Until(() => !lessons.IsPending());
        long first = 0, last = 0;
        for (int round = 1; round <= rounds; round++)
        {
            robot.IsPlaying = true;
            Until(() => IsIn(BattleScene.Name));
            var combat = world.Scenes.Active!.Container.Resolve<VellCombatSystem>();
            Until(() => combat.CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
            combat.SetDamageOverrideForSide(VellCombatSystem.Side.Left, 100_000);
            combat.TakeDamage(VellCombatSystem.Side.Right, 1, animate: true);
            Until(() => IsIn(MapScene.Name));
            for (int second = 0; !IsIn(MenuScene.Name); second++)
            {
                // The map can't be left during a dialogue or the question for the player's age, so the robot has to answer them first.
                robot.IsPlaying = robot.DialogueBox != null
                    || world.Scenes.Find<AgeGateModal>(includeInactive: false) is { ModalFullyOpen: true };
                if (second > 120) throw new TimeoutException("The map can't be left");
                Step(30, new() { KeysPressed = { Key.Escape } });
            }
            Step(60);
            last = GC.GetTotalMemory(forceFullCollection: true);
            if (round <= WarmUp) first = last;
            Console.WriteLine($"{round,4}: {last / 1024,8:N0} KB");
        }
        game.Quit();
        return game.ErrorCount == 0 && last <= first * Tolerance ? 0 : 1;

        bool IsIn(string scene) => world.Scenes.Active is { HasServices: true } active && active.Name == scene;

        void Until(Func<bool> condition)
        {
            for (int frame = 0; !condition(); frame++)
            {
                if (frame > 30 * 600) throw new TimeoutException($"The game stands still in {world.Scenes.Active?.Name}, which says: {Texts()}");
                Step(1);
            }
        }

        string Texts() => string.Join(" | ", world.Scenes.Loaded.SelectMany(static scene => scene.Roots)
            .SelectMany(static root => root.GetAllInChildren<Label>()).Where(static label => label.IsActiveAndEnabled).Select(static label => label.Text));

        void Step(int frames, InputState? input = null)
        {
            for (; frames > 0; frames--, input = null) world.Frame(1 / 30.0, input ?? new());
        }
    }
}
