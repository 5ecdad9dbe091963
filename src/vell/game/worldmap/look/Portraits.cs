namespace Vell.Game.WorldMap;

static class Portraits
{
    /// <summary>Hides the image if there is no picture.</summary>
    public static void ShowFace(this RawImage image, IWeakAssetReference? face, IAssetRetrievalService assets)
    {
        var portrait = face is { HasAssetPath: true } ? assets.LoadAssetFromWeakReference<Sprite>(face) : null;
        image.Object.SetActive(portrait != null);
        if (portrait != null) image.ShowFace(portrait);
    }

    /// <summary>Shows as much of the picture as fits, starting from the top.</summary>
    public static void ShowFace(this RawImage image, Sprite portrait)
    {
        var (min, size) = (portrait.UvMin, portrait.UvMax - portrait.UvMin);
        var frameSize = image.Rect.Rect.Size;
        float visibleHeight = size.Y * frameSize.Y / frameSize.X;
        // A sprite's coordinates begin at the top of the texture, but those of the image at the bottom.
        (image.Texture, image.UvRect) = (portrait.Texture, new(min.X, 1 - min.Y - visibleHeight, size.X, visibleHeight));
    }
}
