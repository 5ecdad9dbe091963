using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A list of special bouts that can be fought without having reached them on the map: <c>./play --scene bouts</c>.</summary>
public static class BoutsScene
{
    public const string Name = "bouts";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
    {
        scene.Create("Camera").Add<Camera>(static camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night));
        PlayerInput.AddTo(scene);
        var canvas = scene.Create("Canvas");
        canvas.Layer = Layers.UI;
        canvas.Add<Canvas>();
        canvas.Add<BoutList>();
    })
    { Parent = BootstrapScene.Name };
}
