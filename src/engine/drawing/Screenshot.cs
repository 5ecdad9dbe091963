using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>A screenshot: opaque RGBA bytes, with rows from the top.</summary>
public sealed class Screenshot(int width, int height, byte[] pixels)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[] Pixels { get; } = pixels;

    /// <summary>Whether every pixel is the same, which most likely means that nothing was drawn.</summary>
    public bool IsOneColored => !MemoryMarshal.Cast<byte, uint>(Pixels).ContainsAnyExcept(MemoryMarshal.Read<uint>(Pixels));

    /// <param name="path">The file to write. If it ends in .jpg, it is smaller but not quite exact; otherwise it is a PNG.</param>
    public void Save(string path)
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(info, Pixels);
        using var data = path.EndsWith(".jpg") ? image.Encode(SKEncodedImageFormat.Jpeg, quality: 85) : image.Encode(SKEncodedImageFormat.Png, quality: 100);
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
