using System.Collections;

namespace Vell.App.Debug;

/// <summary>Lets a stranger play from the first start on, and takes a picture of every moment at which a hand points somewhere else.</summary>
sealed class FirstHourTour(Scene start, ScreenPhotos photos)
{
    public static readonly TourStop Stop = new(StartScene.Name, static (scene, photos) => new FirstHourTour(scene, photos).Run())
    {
        LongestSeconds = 900,
        OnlyWhenAsked = true,
    };

    IEnumerator Run()
    {
        var robot = start.World.Container.Resolve<Robot>();
        (robot.IsPlaying, robot.IsStranger) = (true, true);
        for (int i = 1; i <= 80; i++)
        {
            yield return new WaitRealSeconds(8);
            start.World.Log.Write($"{i}: {robot.Stranger.LastAction}");
            yield return photos.Take($"hour_{i:00}");
        }
        (robot.IsPlaying, robot.IsStranger) = (false, false);
    }
}
