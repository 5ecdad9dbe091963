using SkiaSharp;

namespace Vell.Engine;

/// <summary>A picture that can be drawn. What the graphics driver keeps for it hangs on <see cref="DeviceData"/>.</summary>
public abstract class Texture(string name, int width, int height) : IResource<Texture>
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Beyond its edges the picture begins again instead of going on with the edge's colour.</summary>
    public bool Repeats { get; init; }

    /// <summary>No pixel lets through what lies behind, so that drawing it is cheaper.</summary>
    public bool IsOpaque { get; set; }

    /// <summary>Belongs to the output that draws; nobody else reads or writes it.</summary>
    internal object? DeviceData;

    /// <summary>A PNG file of the content.</summary>
    public static Texture? Load(Resources resources, string path) =>
        resources.TryRead(path + ".png") is { } file ? PixelTexture.Decode(path, file) : null;
}

/// <summary>
/// A picture from a file, read when it is first drawn or prepared. The file may hold fewer pixels than width and height say: a smaller
/// copy for a small window.
/// </summary>
public sealed class FileTexture(string name, string path, int width, int height) : Texture(name, width, height)
{
    /// <summary>When it changes, the picture has to be read again.</summary>
    public string Path { get; internal set; } = path;
}

/// <summary>A picture written by code: premultiplied RGBA bytes, rows from the top. Call <see cref="MarkChanged"/> after writing.</summary>
public sealed class PixelTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>One white pixel, for areas of plain colour.</summary>
    public static readonly PixelTexture White = MakeWhite();

    public byte[] Pixels { get; } = new byte[width * height * 4];

    internal int ChangedTop = 0, ChangedBottom = height;

    /// <summary>The rows from <paramref name="top"/> to before <paramref name="bottom"/> go to the driver before the next draw.</summary>
    public void MarkChanged(int top, int bottom)
    {
        if (ChangedTop >= ChangedBottom) (ChangedTop, ChangedBottom) = (top, bottom);
        else (ChangedTop, ChangedBottom) = (Math.Min(ChangedTop, top), Math.Max(ChangedBottom, bottom));
    }

    /// <summary>The pixels of a picture file.</summary>
    public static unsafe PixelTexture Decode(string name, byte[] file)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(file)) ?? throw new InvalidDataException($"'{name}' is not a picture");
        var texture = new PixelTexture(name, codec.Info.Width, codec.Info.Height);
        fixed (byte* pixels = texture.Pixels)
        {
            var result = codec.GetPixels(new(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (IntPtr)pixels);
            if (result != SKCodecResult.Success) throw new InvalidDataException($"'{name}' cannot be read: {result}");
        }
        return texture;
    }

    static PixelTexture MakeWhite()
    {
        var white = new PixelTexture("White", 1, 1);
        white.Pixels.AsSpan().Fill(255);
        return white;
    }
}

/// <summary>A picture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height);
