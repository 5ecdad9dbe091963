/*
 * Holds four tour stops that share three coroutines: both notices use RunNotice, while the launch
 * menu and the dialogue trial have their own and only run when asked for. The coroutines act on
 * the scene's components directly instead of through the robot, and wait a fixed time before each
 * picture. RunLaunch leaves its first scene on the way, so from then on it searches all scenes of
 * the world.
 */
using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>Takes pictures of the testers' menus and dialogue scene, and of the notices that players see when the game can't start.</summary>
public static class DebugTour
{
    public static TourStop Launch { get; } = new(DebugLaunchScene.Name, RunLaunch) { OnlyWhenAsked = true };

    public static TourStop Dialogue { get; } = new(DialogueTrialScene.Name, RunDialogue) { OnlyWhenAsked = true };

    public static TourStop OtherWindow { get; } = new(NoticeScenes.OtherWindow.Name, RunNotice);

    public static TourStop ClosedFolder { get; } = new(NoticeScenes.ClosedFolder.Name, RunNotice);

    static IEnumerator RunNotice(Scene scene, ScreenPhotos photos)
    {
        yield return new WaitRealSeconds(1);
        // Named after the scene, so the two notices that share this coroutine don't overwrite each
        // other's picture.
        yield return photos.Take(scene.Name);
    }

    static IEnumerator RunLaunch(Scene scene, ScreenPhotos photos)
    {
        yield return new WaitRealSeconds(1);
        yield return photos.Take("debug_launch");
        // Scrolls to the lower end, where the time is chosen.
        scene.Find<ScrollView>()!.VerticalPosition = 0;
        yield return new WaitRealSeconds(1);
        yield return photos.Take("debug_launch_time");
        scene.Find<DebugLaunchMenu>()!.More();
        yield return new WaitUntil(() => scene.World.Scenes.Find<DebugConfigurationMenu>() != null);
        yield return new WaitRealSeconds(1);
        yield return photos.Take("debug_menu");
        scene.World.Scenes.Find<DebugConfigurationMenu>()!.Launch();
        // Launching loads the game, so this waits for an active version text and also for the
        // loading panel to be out of the picture.
        yield return new WaitUntil(() => scene.World.Scenes.Find<VersionTextDisplay>(includeInactive: false) != null
            && scene.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
        yield return new WaitRealSeconds(1);
        yield return photos.Take("debug_game");
        // This toggles, so the picture shows the log only if the viewer was hidden until now.
        scene.World.Container.Resolve<LogViewer>().Toggle();
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("debug_log");
    }

    static IEnumerator RunDialogue(Scene scene, ScreenPhotos photos)
    {
        yield return new WaitRealSeconds(3);
        yield return photos.Take("dialogue_trial");
        scene.Find<Toggle>()!.IsOn = true;
        yield return new WaitRealSeconds(2);
        // Advances the dialogue after the toggle has been switched on, so that the second picture
        // shows a line begun with the new setting.
        scene.World.Scenes.Find<DialogQueue>(includeInactive: false)!.TryAdvanceNow();
        yield return new WaitRealSeconds(2);
        yield return photos.Take("dialogue_trial_pictures");
    }
}
