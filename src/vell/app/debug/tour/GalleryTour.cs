/*
 * Walks through Gallery.Pages in a single gallery scene, opening one page after the other without
 * closing the last one in between. Pages that can be interacted with are photographed a second
 * time, after a delay that the page itself sets.
 */
using System.Collections;

namespace Vell.App.Debug;

/// <summary>Opens every page of the gallery and takes its picture.</summary>
public static class GalleryTour
{
    public static TourStop Stop { get; } = new(Gallery.SceneName, Run) { TimeoutSeconds = 600 };

    static IEnumerator Run(Scene scene, ScreenPhotos photos)
    {
        var gallery = scene.Find<Gallery>()!;
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("gallery");
        foreach (var page in Gallery.Pages)
        {
            // A page named "Big Button" gives gallery_big_button, and gallery_big_button_in_use
            // for its second picture.
            string name = $"gallery_{page.Name.ToLowerInvariant().Replace(' ', '_')}";
            gallery.Open(page);
            yield return new WaitRealSeconds(.6f);
            yield return photos.Take(name);
            // Only pages that override the method get a second picture.
            if (page.GetType().GetMethod(nameof(page.Interact))!.DeclaringType == typeof(GalleryPage)) continue;
            page.Interact(gallery.Current!);
            yield return new WaitRealSeconds(page.SecondsAfterInteraction);
            yield return photos.Take(name + "_in_use");
        }
        gallery.Close();
    }
}
