using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The battle's board alone, to be played and judged: <c>./play --scene board</c>.</summary>
public static class BoardScene
{
    public const string Name = "board";

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = Install };

    static void Build(Scene scene)
    {
        var camera = scene.Create("Camera").Add<Camera>(camera =>
            (camera.IsMain, camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, true, 1.101f, Palette.Night));
        camera.Object.Add<AreaRaycaster>();
        camera.Object.Add<BoardCamera>();
        PlayerInput.AddTo(scene);

        var board = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        board.Get<MatchGridManager>()!.gridCamera = camera;
        board.Get<BoardSounds>()!.playsMatches = true;
        scene.Add(board);

        BuildStage(Node("Stage").Canvas(-10, SortingLayers.Background).Child("Safe").KeepSafe());
        var counters = Node("Counters").Canvas().Child("Safe").KeepSafe();
        BuildCover(counters.Child("Cover"));
        counters.Add<BoardPlayground>(playground => playground.Build(counters));

        TemplateNode Node(string name) => new(scene.Create(name), Name, scene.World.Resources);
    }

    static void Install(Container container)
    {
        container.Install<ActionResponderSystemBaseInstaller>();
        container.Install<BoardInstaller>();
    }

    static void BuildStage(TemplateNode stage)
    {
        // The board lies behind all canvases and is touched through this one.
        stage.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var arena = stage.Child("Arena").Area(0, 0, 1125, 1000);
        arena.Add<RectMask>();
        foreach (string layer in new[] { "0_sky", "1_far", "2_mid", "3_ground", "4_front" })
            arena.Child(layer).Rect(Anchor.Bottom, 0, 0, 1400, 1000).Picture("kit/backgrounds/canyon_" + layer);

        stage.Child("Console").At(0, 985, 1125, 1217).Add<RawImage>(console => console.Texture = Gradient());
        stage.Child("Well").At(26, 1258, 1073, 922).Well();
    }

    /// <summary>The upper part of the console again, in front: new tiles come out from behind it.</summary>
    static void BuildCover(TemplateNode cover)
    {
        const float Height = 275, Part = Height / 1217;
        cover.At(0, 985, 1125, Height).Add<RawImage>(image => (image.Texture, image.UvRect) = (Gradient(), new(0, 1 - Part, 1, Part)));
        cover.Child("Edge").Strip(Anchor.Top, 8).Flat(Palette.Ink);
        cover.Child("Rim").Strip(Anchor.Top, 5, -8).Flat(Palette.ConsoleRim);
    }

    static PixelTexture Gradient()
    {
        var (top, bottom) = (Palette.ConsoleTop, Palette.ConsoleBottom);
        const int Steps = 128;
        var texture = new PixelTexture("Console", 1, Steps);
        for (int i = 0; i < Steps; i++)
        {
            var color = Color.Lerp(top, bottom, i / (Steps - 1f)) * 255;
            (texture.Pixels[i * 4], texture.Pixels[i * 4 + 1], texture.Pixels[i * 4 + 2], texture.Pixels[i * 4 + 3]) =
                ((byte)color.R, (byte)color.G, (byte)color.B, 255);
        }
        return texture;
    }
}
