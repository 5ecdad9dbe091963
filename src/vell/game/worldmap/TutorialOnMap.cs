using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>
/// Checks, for the map, where the tutorial wants the player to go. What the tutorial currently demands is called its beg. Battles count as part of
/// the map, because they are reached from there.
/// </summary>
static class TutorialOnMap
{
    public static bool WantsMap(this TutorialTracker tracker, SceneDatabase scenes) =>
        tracker.GetActiveBeg<TutorialBegNavigateToScene>() is { } navigation && (navigation.Scene == scenes.Map || navigation.Scene == scenes.Battle);

    public static bool WantsOtherScene(this TutorialTracker tracker, SceneDatabase scenes) =>
        tracker.GetActiveBeg<TutorialBegNavigateToScene>() != null && !tracker.WantsMap(scenes);
}
