using System.Collections;

namespace Vell.App.Debug;

/// <summary>Lets a robot that doesn't know the game play it from the beginning. Takes a picture whenever a hand points somewhere else, or after ten seconds.</summary>
sealed class FirstHourTour(Scene start, ScreenPhotos photos)
{
    const int MaxPictures = 120;

    // In seconds.
    const float MaxPictureInterval = 10, SettlingTime = 1.5f;

    public static readonly TourStop Stop = new(StartScene.Name, static (scene, photos) => new FirstHourTour(scene, photos).Run())
    {
        // Includes half a second to write each picture.
        TimeoutSeconds = MaxPictures * (MaxPictureInterval + SettlingTime + .5f),
        OnlyWhenAsked = true,
    };

    IEnumerator Run()
    {
        var robot = start.World.Container.Resolve<Robot>();
        robot.IsNewcomer = true;
        Component? hand = null;
        for (int i = 1; i <= MaxPictures; i++)
        {
            robot.IsPlaying = true;
            double deadline = start.World.Time.UnscaledNow + MaxPictureInterval;
            yield return new WaitUntil(() => start.World.Time.UnscaledNow > deadline || robot.FindHand() is { } newHand && newHand != hand);
            if (robot.FindHand() is { } next && next != hand)
            {
                hand = next;
                robot.IsPlaying = false;
                yield return new WaitRealSeconds(SettlingTime);
            }
            yield return photos.Take($"hour_{i:000}");
        }
        robot.IsPlaying = robot.IsNewcomer = false;
    }
}
