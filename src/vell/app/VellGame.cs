using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.App;

/// <summary>The whole game. It is driven by a window, or by code that steps it frame by frame.</summary>
public sealed class VellGame : IGame
{
    /// <summary>How long closing the game may take until a separate server has received the last analytics.</summary>
    static readonly TimeSpan lastRequestsTimeout = TimeSpan.FromSeconds(1);

    readonly Stack<IDisposable> outputs = new();
    readonly bool hasSeparateServer;

    /// <param name="dataFolder">Where everything is stored, or null for a new folder that is deleted with the game.</param>
    /// <param name="seed">Makes random numbers repeatable. Null for a different game each time.</param>
    /// <param name="clock">Null for a clock that advances with the frames, so that stepped games are repeatable and needn't wait.</param>
    /// <param name="server">Null to stay offline.</param>
    public VellGame(string? dataFolder = null, int? seed = null, TimeProvider? clock = null, ServerAddress? server = null)
    {
        World = new(clock ?? new ManualClock(), seed) { Device = new(dataFolder) };
        World.Log.OnEntry += entry =>
        {
            if (entry.Type is LogType.Error or LogType.Exception or LogType.Assert) ErrorCount++;
            if (entry.Type != LogType.Log) ErrorOutput.Write(entry.Error == null ? entry.Text : $"{entry.Text}\n{entry.Error}");
        };
        foreach (var scene in Scenes) World.Scenes.Register(scene);
        if (World.Device.Platform.isDebugBuild)
            foreach (var scene in TesterScenes) World.Scenes.Register(scene);
        hasSeparateServer = server is { IsInProcess: false };
        if (server != null) World.Container.Bind<ServerAddress>().ToInstance(server);
        World.Container.Install<VellProjectInstaller>();
        World.Container.Bind<Destination>().Single();
        // Both can use the game in place of a person: the tour takes pictures of all screens, the robot plays.
        World.Container.Bind<Tour>().ToNewComponentOnNewObject().Single();
        World.Container.Bind<Robot>().ToNewComponentOnNewObject().Single();
        World.Container.CreateEager();
    }

    /// <summary>Every scene that can be loaded in any build.</summary>
    public static SceneDefinition[] Scenes { get; } =
    [
        StartScene.Definition, SystemIgnitionScene.Definition, SessionScene.Definition, LiveOpsScene.Definition, BootstrapScene.Definition,
        MenuScene.Definition, MapScene.Definition, BattleScene.Definition, ArenaScene.Definition,
        Gallery.Scene, BoardScene.Definition, DuelScene.Definition, DuelScene.Abilities, BoutsScene.Definition, DialogueTrialScene.Definition,
        ArenaScene.Entrance, StadiumTestScene.Definition, StadiumTestScene.Entrance, NoticeScenes.OtherWindow, NoticeScenes.ClosedFolder,
    ];

    /// <summary>Scenes that exist only in debug builds, for testers.</summary>
    static SceneDefinition[] TesterScenes { get; } = [DebugLaunchScene.Definition, DebugConfigurationScene.Definition];

    /// <summary>The names of the scenes that <see cref="Open"/> accepts. All others are steps of the start.</summary>
    public static IEnumerable<string> OpenableSceneNames =>
        Scenes.Where(static scene => scene.Parent is null or BootstrapScene.Name).Select(static scene => scene.Name)
            .Concat(PlatformSettings.IsForTesters ? [DebugLaunchScene.Name] : []);

    public World World { get; }

    /// <summary>The number of errors logged since the start.</summary>
    public int ErrorCount { get; private set; }

    public int TargetFrameRate => World.Time.TargetFrameRate;

    /// <inheritdoc cref="Destination.Open"/>
    public Scene Open(string? scene = null) => World.Container.Resolve<Destination>().Open(scene);

    /// <summary>Registers an object that reads the world from outside, such as the sound output. It is disposed just before the world.</summary>
    public void Connect(IDisposable output) => outputs.Push(output);

    public void Frame(double elapsedSeconds, InputState input, RenderFrame frame, ScreenInfo screen)
    {
        if (input.KeysPressed.Contains(Key.F12) && !World.Device.Platform.isDebugBuild) ErrorOutput.Write("F12 shows the log only if the game was started with --debug");
        World.Screen = screen;
        frame.LetterboxColor = Palette.Night;
        World.Frame(elapsedSeconds, input, frame);
    }

    public void Pause(bool paused) => World.Pause(paused);

    public void Quit()
    {
        while (outputs.Count > 0) outputs.Pop().Dispose();
        World.Dispose();
        if (hasSeparateServer) World.WaitForBackgroundWork(lastRequestsTimeout);
    }
}
