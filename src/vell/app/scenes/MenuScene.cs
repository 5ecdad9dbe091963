/*
 * Builds the menu as a child of the bootstrap scene, from three installers or their like for
 * services, announcements and dialogue, plus music and the sky. The callbacks given to Add fill
 * each component's fields with assets, which are loaded only when the scene is built.
 */
using Vell.Game.Dialogue;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>The player's home between battles: tabs, and the screens that open from them.</summary>
public static class MenuScene
{
    public const string Name = "SceneMenu";

    public static SceneDefinition Definition { get; } = new(Name, static scene =>
    {
        scene.Create("Installer").Add<VellMenuInstaller>();
        scene.Create("Announcements").Add<AnnouncementsInstaller>(announcements =>
        {
            announcements.birthdayAnnouncement = scene.World.Resources.Load<AnnouncementCustom>("ScriptableObjects/Announcements/Birthday");
            announcements.ImageBannerTemplate = scene.World.Resources.Load<SceneObject>(AnnouncementTemplate.PicturePath);
        });
        scene.Create("Dialogue").Add<VellDialogSystemInstaller>(dialogue =>
            (dialogue.Template, dialogue.layerSortOrder) = (scene.World.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 8));
        scene.Create("Music").Add<MusicTrack>(track => track.music = scene.World.Resources.Load<MusicTrackScriptable>("ScriptableObjects/Music/Menu"));
        // Adds a copy, so that the loaded template itself stays out of the scene.
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>(MenuSky.Path)));
    })
    { Parent = BootstrapScene.Name };
}
