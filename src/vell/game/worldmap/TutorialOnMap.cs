using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>Where the tutorial wants the player, seen from the map. From there the way also leads to a battle.</summary>
static class TutorialOnMap
{
    public static bool WantsMap(this TutorialTracker tracker, SceneDatabase scenes) =>
        tracker.GetActiveBeg<TutorialBegNavigateToScene>() is { } way && (way.Scene == scenes.Map || way.Scene == scenes.Battle);

    public static bool WantsOtherScene(this TutorialTracker tracker, SceneDatabase scenes) =>
        tracker.GetActiveBeg<TutorialBegNavigateToScene>() != null && !tracker.WantsMap(scenes);
}
