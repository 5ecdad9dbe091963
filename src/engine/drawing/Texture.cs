using SkiaSharp;

namespace Vell.Engine;

/// <summary>An image that can be drawn. The output stores its own copy in <see cref="DeviceData"/>.</summary>
public abstract class Texture(string name, int width, int height) : IResource<Texture>
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Whether the image is repeated beyond its edges, instead of being continued with the edge's colour.</summary>
    public bool Repeats { get; init; }

    /// <summary>Whether every pixel is opaque, so that the texture can be drawn faster.</summary>
    public bool IsOpaque { get; set; }

    /// <summary>Data of the output that draws the texture. Nothing else may read or write it.</summary>
    internal object? DeviceData;

    /// <summary>Loads a PNG file of the content. Null if there is none.</summary>
    public static Texture? Load(Resources resources, string path) =>
        resources.TryRead(path + ".png") is { } file ? PixelTexture.Decode(path, file) : null;
}

/// <summary>
/// A texture from a file, which is read when it is first drawn or prepared. The file may have fewer pixels than width and height say, if it
/// is a smaller copy for a small window.
/// </summary>
public sealed class FileTexture(string name, string path, int width, int height) : Texture(name, width, height)
{
    /// <summary>When the path changes, the file has to be read again.</summary>
    public string Path { get; internal set; } = path;
}

/// <summary>A texture written by code: premultiplied RGBA bytes, rows from the top. Call <see cref="MarkChanged"/> after writing.</summary>
public sealed class PixelTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>One white pixel, for areas of plain colour.</summary>
    public static readonly PixelTexture White = MakeWhite();

    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>The rows that haven't been uploaded yet. At first, these are all.</summary>
    internal int ChangedTop = 0, ChangedBottom = height;

    /// <summary>Marks the rows from <paramref name="top"/> to before <paramref name="bottom"/>, which are then uploaded before the next draw.</summary>
    public void MarkChanged(int top, int bottom)
    {
        if (ChangedTop >= ChangedBottom) (ChangedTop, ChangedBottom) = (top, bottom);
        else (ChangedTop, ChangedBottom) = (Math.Min(ChangedTop, top), Math.Max(ChangedBottom, bottom));
    }

    /// <summary>Decodes an image file.</summary>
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

/// <summary>A texture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height);
