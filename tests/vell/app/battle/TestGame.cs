using System.Collections;
using System.Runtime.CompilerServices;
using Vell.App;
using Vell.App.Debug;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>The whole game without a window, from its first scene on, with a robot that can play it.</summary>
sealed class TestGame : IDisposable
{
    const double FrameLength = 1 / 30d;

    /// <summary>More than the health of any side.</summary>
    const int DeadlyDamage = 100_000;

    readonly VellGame game;
    readonly InputState input = new();
    readonly List<string> errors = [], log = [];
    readonly string scene;
    VellCombatSystem? lastWonFight;

    /// <param name="scene">The scene that is open when the test begins.</param>
    /// <param name="dataFolder">Null for a new player on a new device.</param>
    /// <param name="waitsForScene">Whether to wait for the given scene. If false, the test begins while the game is still in its first scene.</param>
    /// <param name="server">Null for the server that all tests of this process share.</param>
    /// <param name="hasTutorial">
    /// Whether the game begins as for real players: where the tutorial continues, or in the menu after its end. The test still waits for the given
    /// scene. If false, the game opens that scene directly and has no tutorial.
    /// </param>
    /// <param name="prepare">Called with the game's services to prepare the given scene, for example by choosing the next bout.</param>
    /// <param name="launch">Changes the launch options that testers have.</param>
    public TestGame(string scene = BattleScene.Name, int seed = 3, string? dataFolder = null, bool waitsForScene = true,
        ServerAddress? server = null, bool hasTutorial = false, Action<DebugLaunchConfig>? launch = null, Action<Container>? prepare = null)
    {
        this.scene = scene;
        game = new(dataFolder, seed, server: server ?? TestServer.Shared.Address);
        game.World.Log.OnEntry += entry =>
        {
            log.Add(entry.Text);
            if (entry.Type is LogType.Error or LogType.Exception or LogType.Assert) errors.Add($"{entry.Text}\n{entry.Error}");
        };
        var config = launch == null ? null : new DebugLaunchConfig();
        launch?.Invoke(config!);
        World.Container.Resolve<Destination>().Open(hasTutorial ? null : scene, prepare, config);
        if (waitsForScene) Until(() => World.Scenes.Active?.Name == scene);
    }

    /// <summary>Starts a game and waits until its menu accepts touches.</summary>
    /// <inheritdoc cref="TestGame(string, int, string, bool, ServerAddress, bool, Action{DebugLaunchConfig}, Action{Container})"/>
    public static TestGame InMenu(string? dataFolder = null, ServerAddress? server = null, bool hasTutorial = false, Action<DebugLaunchConfig>? launch = null)
    {
        var game = new TestGame(MenuScene.Name, dataFolder: dataFolder, server: server, hasTutorial: hasTutorial, launch: launch);
        game.UntilMenu();
        return game;
    }

    public bool ExpectsErrors { get; set; }

    /// <summary>Whether the player wins each fight with one blow as soon as it begins.</summary>
    public bool WinsAtOnce { get; set; }

    public World World => game.World;
    public Robot Robot => World.Container.Resolve<Robot>();

    /// <summary>The fingers of the test itself, in addition to the robot's.</summary>
    public FingerTracker Fingers { get; } = new();

    /// <summary>Returns a service of the scene that the game was opened with.</summary>
    public T Resolve<T>() where T : class => World.Scenes.Find(scene)!.Container.Resolve<T>();

    /// <summary>Runs frames until the condition is met. Fails after the given time of the game.</summary>
    public void Until(Func<bool> condition, int seconds = 120, [CallerArgumentExpression(nameof(condition))] string? text = null)
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame * FrameLength >= seconds) Assert.Fail($"Not true within {seconds} seconds of the game's time: {text}\nThe end of the log:\n{string.Join('\n', log.TakeLast(30))}");
            Step();
        }
    }

    /// <summary>Waits until the menu accepts touches.</summary>
    public void UntilMenu() => Until(() => World.Scenes.Find<LoadingPanel>()!.IsOffscreen
        && World.Scenes.Find(MenuScene.Name) is { HasServices: true } menu && menu.Container.Resolve<PanelNavigationController>() is { AtRoot: true, NonInteractive: false });

    /// <summary>Runs frames, of which one second has 30.</summary>
    public void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            if (WinsAtOnce) WinFight();
            Fingers.Fill(input.Touches);
            World.Frame(FrameLength, input);
            input.KeysPressed.Clear();
        }
    }

    /// <summary>Taps on the middle of a component.</summary>
    public void Tap(Component target) => Do(Robot.Tap(target));

    /// <summary>Lets the robot perform an action, such as a drag, to its end.</summary>
    public void Do(IEnumerator action)
    {
        var routine = Robot.StartRoutine(action);
        Until(() => !routine.IsRunning);
    }

    /// <summary>Beats a side with a single blow that can't miss.</summary>
    public void Beat(Side side)
    {
        var combatSystem = Resolve<VellCombatSystem>();
        // The override replaces the amount of the blow.
        combatSystem.SetDamageOverrideForSide(side.Opposite(), DeadlyDamage);
        combatSystem.TakeDamage(side, damageBeforeBuffs: 1, animate: true);
    }

    /// <summary>Lets the robot play until the fight begins, then beats the given side with one blow. The robot continues to play.</summary>
    public void FightUntilDefeatOf(Side loser)
    {
        Robot.IsPlaying = true;
        var phases = Resolve<VellCombatSystem>().CombatPhaseManager;
        Until(() => phases.EncounterInfo.Current.Phase == VellCombatPhase.Combat);
        Beat(loser);
    }

    public void Press(Key key)
    {
        input.KeysPressed.Add(key);
        Step();
    }

    public void Dispose()
    {
        game.Quit();
        if (!ExpectsErrors) Assert.Empty(errors);
    }

    void WinFight()
    {
        if (World.Scenes.Find(BattleScene.Name) is not { HasServices: true } battle) return;
        var combatSystem = battle.Container.Resolve<VellCombatSystem>();
        if (combatSystem == lastWonFight || combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return;
        lastWonFight = combatSystem;
        // The player is on the left.
        combatSystem.SetDamageOverrideForSide(Side.Left, DeadlyDamage);
        combatSystem.TakeDamage(Side.Right, damageBeforeBuffs: 1, animate: true);
    }
}
