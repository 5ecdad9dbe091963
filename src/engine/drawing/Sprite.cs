namespace Vell.Engine;

/// <summary>
/// A part of a texture. <see cref="Size"/> is in art units (one unit is one pixel of the original drawing), whatever the resolution of the
/// texture.
/// </summary>
public sealed class Sprite(string name, Texture texture, Rect source, Vector2 size, Vector2 pivot, Vector4 border = default) : IResource<Sprite>
{
    public string Name { get; } = name;
    public Texture Texture { get; } = texture;

    /// <summary>The part of the texture in pixels. y counts from the top, as in the file.</summary>
    public Rect Source { get; } = source;
    public Vector2 Size { get; } = size;

    /// <summary>Fractions from the lower left corner.</summary>
    public Vector2 Pivot { get; } = pivot;

    /// <summary>The nine-slice insets in art units: left, top, right, bottom.</summary>
    public Vector4 Border { get; } = border;

    /// <summary>The texture coordinates of the upper left corner.</summary>
    public Vector2 UvMin { get; } = new(source.X / texture.Width, source.Y / texture.Height);

    /// <summary>The texture coordinates of the lower right corner.</summary>
    public Vector2 UvMax { get; } = new((source.X + source.Width) / texture.Width, (source.Y + source.Height) / texture.Height);

    /// <summary>
    /// The parts of a large sprite that aren't empty, as fractions from its lower left corner. If there are none, all of it is drawn. This
    /// saves time, because transparent pixels cost as much as any others.
    /// </summary>
    internal Rect[] Areas { get; set; } = [];

    /// <summary>Loads a sprite of the packed art, or a PNG file of its own that came with downloaded content.</summary>
    public static Sprite? Load(Resources resources, string path) =>
        SpriteLibrary.Default.TryGet(path) ?? (resources.TryLoad<Texture>(path) is { } texture ? Whole(path, texture) : null);

    static Sprite Whole(string path, Texture texture) =>
        new(path, texture, new(0, 0, texture.Width, texture.Height), new(texture.Width, texture.Height), new(.5f, .5f));
}
