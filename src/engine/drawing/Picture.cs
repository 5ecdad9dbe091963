using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>A picture of the screen: opaque RGBA bytes, rows from the top.</summary>
public sealed class Picture(int width, int height, byte[] pixels)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[] Pixels { get; } = pixels;

    /// <summary>True when every pixel is the same: most likely nothing was drawn.</summary>
    public bool IsOneColored => !MemoryMarshal.Cast<byte, uint>(Pixels).ContainsAnyExcept(MemoryMarshal.Read<uint>(Pixels));

    /// <param name="path">One that ends in .jpg makes a smaller file that is not quite exact.</param>
    public void Save(string path)
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(info, Pixels);
        using var data = path.EndsWith(".jpg") ? image.Encode(SKEncodedImageFormat.Jpeg, 85) : image.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
