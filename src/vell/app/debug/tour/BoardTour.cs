using System.Collections;

namespace Vell.App.Debug;

/// <summary>The board when it is full.</summary>
public static class BoardTour
{
    public static TourStop Stop { get; } = new(BoardScene.Name, Run);

    static IEnumerator Run(Scene scene, ScreenPhotos photos)
    {
        yield return new WaitRealSeconds(2);
        yield return photos.Take("board");
    }
}
