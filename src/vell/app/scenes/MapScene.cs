/*
 * Builds the star map as a child of the bootstrap scene, from the installer of its services, a
 * dialogue installer and a music track. Assets are loaded when the scene is built, not when
 * Definition is created.
 */
using Vell.Game.Dialogue;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>The star map, whose nodes lead into battles.</summary>
public static class MapScene
{
    public const string Name = "SceneMap";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
    {
        scene.Create("Installer").Add<VellWorldMapSceneInstaller>();
        scene.Create("Dialogue").Add<VellDialogSystemInstaller>(dialogue =>
            (dialogue.Template, dialogue.layerSortOrder) = (scene.World.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 8));
        scene.Create("Music").Add<MusicTrack>(track => track.music = scene.World.Resources.Load<MusicTrackScriptable>("ScriptableObjects/Music/StarMap"));
    })
    { Parent = BootstrapScene.Name };
}
