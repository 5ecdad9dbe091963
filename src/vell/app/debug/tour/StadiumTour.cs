/*
 * Photographs the stadium's views one after another through the scene's TorkStadiumTest. Run waits
 * until that component is active, takes one picture of the initial state, then shows each view and
 * waits its own time before the picture.
 */
using System.Collections;
using Vell.Arena;

namespace Vell.App.Debug;

/// <summary>Takes a picture of every view of a stadium, at the moment that shows most of it.</summary>
public static class StadiumTour
{
    /// <summary>
    /// Real seconds from showing a view to its picture: Launch is taken after 2.2 seconds and saved
    /// as "stadium_Launch".
    /// </summary>
    static readonly (ViewType View, float Seconds)[] moments =
    [
        (ViewType.Launch, 2.2f), (ViewType.Attack, .8f), (ViewType.StaminaDrain, .7f), (ViewType.BurstFinish, 1.2f),
        (ViewType.RingOutFinish, 1.3f), (ViewType.StaminaFinish, 2), (ViewType.MutualStaminaFinish, 1.4f),
    ];

    public static TourStop Stop { get; } = new(StadiumTestScene.Entrance.Name, Run);

    static IEnumerator Run(Scene start, ScreenPhotos photos)
    {
        var world = start.World;
        // The pattern also fails for null, so this covers a scene that is still loading.
        yield return new WaitUntil(() => world.Scenes.Find<TorkStadiumTest>() is { IsActiveAndEnabled: true });
        var test = world.Scenes.Find<TorkStadiumTest>()!;
        yield return new WaitRealSeconds(1);
        yield return photos.Take("stadium_both");
        foreach (var (view, seconds) in moments)
        {
            test.ShowSingleShotView(view);
            yield return new WaitRealSeconds(seconds);
            yield return photos.Take("stadium_" + view);
        }
        test.ShowCustomView("LaunchBoostResolve");
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("stadium_boosts");
    }
}
