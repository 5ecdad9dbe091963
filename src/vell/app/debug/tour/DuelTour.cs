using System.Collections;

namespace Vell.App.Debug;

/// <summary>Takes pictures of the battle line at rest and while an ability is used.</summary>
public static class DuelTour
{
    public static TourStop Stop { get; } = new(DuelScene.Name, Run);

    static IEnumerator Run(Scene scene, ScreenPhotos photos)
    {
        var duel = scene.Find<Duel>()!;
        yield return new WaitUntil(() => duel.HasBegun);
        yield return new WaitRealSeconds(1);
        yield return photos.Take("duel");
        duel.UseAbility(Side.Left, duel.Abilities[0]);
        yield return new WaitRealSeconds(.8f);
        yield return photos.Take("duel_ability");
    }
}
