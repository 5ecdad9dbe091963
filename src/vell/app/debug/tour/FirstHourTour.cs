using System.Collections;

namespace Vell.App.Debug;

/// <summary>Lets a robot that doesn't know the game play it from the beginning. Takes a picture whenever a hand points somewhere else, or after ten seconds.</summary>
sealed class FirstHourTour(Scene start, ScreenPhotos photos)
{
    const int MostPictures = 120;
    const float MaxPictureInterval = 10, Settling = 1.5f;

    public static readonly TourStop Stop = new(StartScene.Name, static (scene, photos) => new FirstHourTour(scene, photos).Run())
    {
        // Includes half a second to write each picture.
        TimeoutSeconds = MostPictures * (MaxPictureInterval + Settling + .5f),
        OnlyWhenAsked = true,
    };

    IEnumerator Run()
    {
        var robot = start.World.Container.Resolve<Robot>();
        robot.IsNewcomer = true;
        Component? hand = null;
        for (int i = 1; i <= MostPictures; i++)
        {
            robot.IsPlaying = true;
            double deadline = start.World.Time.UnscaledNow + MaxPictureInterval;
            yield return new WaitUntil(() => start.World.Time.UnscaledNow > deadline || robot.FindHand() is { } newHand && newHand != hand);
            if (robot.FindHand() is { } next && next != hand)
            {
                hand = next;
                robot.IsPlaying = false;
                yield return new WaitRealSeconds(Settling);
            }
            yield return photos.Take($"hour_{i:000}");
        }
        robot.IsPlaying = robot.IsNewcomer = false;
    }
}
