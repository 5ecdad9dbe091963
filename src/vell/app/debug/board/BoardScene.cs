using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The battle's board by itself, to try out how it plays: <c>./play --scene board</c>.</summary>
public static class BoardScene
{
    public const string Name = "board";

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = Install };

    static void Build(Scene scene)
    {
        // The size is only that of the first frame: BoardCamera fits it to the screen.
        var camera = scene.Create("Camera").Add<Camera>(camera =>
            (camera.IsMain, camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, true, 1.101f, Palette.Night));
        camera.Object.Add<AreaRaycaster>();
        camera.Object.Add<BoardCamera>();
        PlayerInput.AddTo(scene);

        var board = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        board.Get<MatchGridManager>()!.gridCamera = camera;
        board.Get<BoardSounds>()!.playsMatches = true;
        scene.Add(board);

        BuildStage(Node("Stage").Canvas(ScreenLayer.Background).Child("Safe").KeepInSafeArea());
        var counters = Node("Counters").Canvas(ScreenLayer.Screens).Child("Safe").KeepInSafeArea();
        // Hides new tiles until they enter the board.
        counters.AddBoardConsoleCover();
        counters.Add<BoardPlayground>(playground => playground.Build(counters));
        BoardTrials.Build(counters);

        TemplateNode Node(string name) => new(scene.Create(name), Name, scene.World.Resources);
    }

    static void Install(Container container)
    {
        container.Install<ActionResponderSystemBaseInstaller>();
        container.Install<BoardInstaller>();
    }

    static void BuildStage(TemplateNode stage)
    {
        // The board lies behind all canvases, so this canvas has to let touches through.
        stage.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var arena = stage.Child("Arena").StretchingArea(0, 0, 1125, 1000);
        arena.Add<RectMask>();
        foreach (string layer in new[] { "0_sky", "1_far", "2_mid", "3_ground", "4_front" })
            arena.Child(layer).Rect(Anchor.Bottom, 0, 0, 1400, 1000).Picture("kit/backgrounds/canyon_" + layer);
        stage.AddBoardConsole();
    }
}
