namespace Vell.Game.WorldMap;

static class Portraits
{
    /// <summary>Without a picture nothing is shown.</summary>
    public static void ShowFace(this RawImage image, IWeakAssetReference? face, IAssetRetrievalService assets)
    {
        var portrait = face is { HasAssetPath: true } ? assets.LoadAssetFromWeakReference<Sprite>(face) : null;
        image.Object.SetActive(portrait != null);
        if (portrait != null) image.ShowFace(portrait);
    }

    /// <summary>As much from the top as there is room for.</summary>
    public static void ShowFace(this RawImage image, Sprite portrait)
    {
        var (min, size) = (portrait.UvMin, portrait.UvMax - portrait.UvMin);
        var room = image.Rect.Rect.Size;
        float seen = size.Y * room.Y / room.X;
        (image.Texture, image.UvRect) = (portrait.Texture, new(min.X, 1 - min.Y - seen, size.X, seen));
    }
}
