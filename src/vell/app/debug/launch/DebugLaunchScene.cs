/*
 * Defines the scene of the launch menu: Build adds an orthographic main camera and player input,
 * then a copy of the menu's template, while GalleryServices.Install is set as the scene's
 * installer.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The launch menu that testers see before the game: <c>./play --debug</c>.</summary>
public static class DebugLaunchScene
{
    public const string Name = "SceneDebugLaunch";

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = GalleryServices.Install };

    static void Build(Scene scene)
    {
        scene.Create("Camera").Add<Camera>(static camera => (camera.IsMain, camera.IsOrthographic, camera.Background) = (true, true, Palette.Night));
        PlayerInput.AddTo(scene);
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(DebugLaunchTemplates.Launch)));
    }
}
