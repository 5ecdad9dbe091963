using System.Collections;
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

    readonly VellGame game;
    readonly InputState input = new();
    readonly List<string> errors = [], log = [];
    readonly string scene;
    VellCombatSystem? wonFight;

    /// <param name="scene">Where the player stands when the test begins.</param>
    /// <param name="dataFolder">Null: a new player on a new device.</param>
    /// <param name="startsAtOnce">False: the test begins with the first scene.</param>
    /// <param name="server">Null: the one that all games of this process share.</param>
    /// <param name="isLed">The game decides where the player begins, as it does for people; the scene is the one that the test waits for.</param>
    /// <param name="prepare">Tells the game's services what waits in that scene.</param>
    /// <param name="launch">What a tester wants otherwise.</param>
    public TestGame(string scene = BattleScene.Name, int seed = 3, string? dataFolder = null, bool startsAtOnce = true,
        ServerAddress? server = null, bool isLed = false, Action<DebugLaunchConfig>? launch = null, Action<Container>? prepare = null)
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
        World.Container.Resolve<Destination>().Open(isLed ? null : scene, prepare, config);
        if (startsAtOnce) Until(() => World.Scenes.Active?.Name == scene);
    }

    /// <summary>A game whose menu can be touched.</summary>
    /// <inheritdoc cref="TestGame(string, int, string, bool, ServerAddress, bool, Action{DebugLaunchConfig}, Action{Container})"/>
    public static TestGame InMenu(string? dataFolder = null, ServerAddress? server = null, bool isLed = false, Action<DebugLaunchConfig>? launch = null)
    {
        var game = new TestGame(MenuScene.Name, dataFolder: dataFolder, server: server, isLed: isLed, launch: launch);
        game.UntilMenu();
        return game;
    }

    public bool ExpectsErrors { get; set; }

    /// <summary>Each fight ends with one blow as soon as it is on.</summary>
    public bool WinsAtOnce { get; set; }

    public World World => game.World;
    public Robot Robot => World.Container.Resolve<Robot>();

    /// <summary>What touches the screen beside the robot.</summary>
    public FingerTracker Fingers { get; } = new();

    /// <summary>From that scene.</summary>
    public T Resolve<T>() where T : class => World.Scenes.Find(scene)!.Container.Resolve<T>();

    public void Until(Func<bool> condition, int seconds = 120)
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame * FrameLength >= seconds) Assert.Fail("This never happens. What was logged last:\n" + string.Join('\n', log.TakeLast(30)));
            Step();
        }
    }

    /// <summary>Until the menu can be touched.</summary>
    public void UntilMenu() => Until(() => World.Scenes.Find<LoadingPanel>()!.IsOffscreen
        && World.Scenes.Find(MenuScene.Name) is { HasContextRun: true } menu && menu.Container.Resolve<PanelNavigationController>() is { AtRoot: true, NonInteractive: false });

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

    /// <summary>A finger on the middle of something.</summary>
    public void Tap(Component target) => Do(Robot.Tap(target));

    /// <summary>Lets the robot's finger do it to the end.</summary>
    public void Do(IEnumerator action)
    {
        var doing = Robot.StartRoutine(action);
        Until(() => !doing.IsRunning);
    }

    /// <summary>One blow that nobody can dodge.</summary>
    public void Beat(Side side)
    {
        var duel = Resolve<VellCombatSystem>();
        duel.SetDamageOverrideForSide(side.Opposite(), 100_000);
        duel.TakeDamage(side, 1, animate: true);
    }

    /// <summary>Lets the robot go through the beginning, and ends the fight with one blow. The robot plays on.</summary>
    public void FightTo(Side loser)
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
        if (World.Scenes.Find(BattleScene.Name) is not { HasContextRun: true } battle) return;
        var duel = battle.Container.Resolve<VellCombatSystem>();
        if (duel == wonFight || duel.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) return;
        wonFight = duel;
        duel.SetDamageOverrideForSide(Side.Left, 100_000);
        duel.TakeDamage(Side.Right, 1, animate: true);
    }
}
