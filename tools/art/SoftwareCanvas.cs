using SkiaSharp;

namespace Vell.Art;

/// <summary>Renders draw lists without a graphics driver, for tests that check pixels and for tools that write pictures.</summary>
public sealed class SoftwareCanvas : IDisposable
{
    readonly SKSurface surface;
    readonly Dictionary<Texture, SKImage> images = [];

    public SoftwareCanvas(int width, int height, Color background)
    {
        (Width, Height) = (width, height);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(new SKColorF(background.R, background.G, background.B, background.A));
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Returns a view and projection in which a unit has the given number of pixels and the origin is the lower left corner.</summary>
    public Matrix ViewForScale(float pixelsPerUnit = 1) =>
        Matrix.CreateScale(2 * pixelsPerUnit / Width, 2 * pixelsPerUnit / Height, 1) * Matrix.CreateTranslation(-1, -1, 0);

    public void Draw(DrawList list, Matrix viewProjection)
    {
        var points = new SKPoint[list.VertexCount];
        for (int i = 0; i < points.Length; i++)
        {
            var projected = Vector4.Transform(new Vector4(list.Vertices[i].Position, 1), viewProjection);
            points[i] = new((projected.X / projected.W + 1) / 2 * Width, (1 - projected.Y / projected.W) / 2 * Height);
        }
        foreach (var batch in list.Batches) Draw(list, batch, points);
        DiscardWrittenImages();
    }

    public Color PixelAt(int x, int y)
    {
        using var picture = surface.Snapshot();
        using var pixels = picture.PeekPixels();
        var color = pixels.GetPixelColor(x, y);
        return new(color.Red / 255f, color.Green / 255f, color.Blue / 255f, color.Alpha / 255f);
    }

    /// <summary>Returns the pixels row by row from the top, with premultiplied alpha last. The order of the colours depends on the system.</summary>
    public byte[] Pixels()
    {
        using var picture = surface.Snapshot();
        using var bitmap = SKBitmap.FromImage(picture);
        return bitmap.Bytes;
    }

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }

    public void Dispose()
    {
        foreach (var image in images.Values) image.Dispose();
        surface.Dispose();
    }

    void Draw(DrawList list, in DrawBatch batch, SKPoint[] points)
    {
        var positions = new SKPoint[batch.IndexCount];
        var textureCoordinates = new SKPoint[batch.IndexCount];
        var colors = new SKColor[batch.IndexCount];
        for (int i = 0; i < batch.IndexCount; i++)
        {
            int index = list.Indices[batch.FirstIndex + i];
            var vertex = list.Vertices[index];
            positions[i] = points[index];
            textureCoordinates[i] = new(vertex.Uv.X * batch.Texture.Width, vertex.Uv.Y * batch.Texture.Height);
            colors[i] = Unpremultiply(vertex.Color);
        }
        surface.Canvas.Save();
        if (batch.Clip >= 0) surface.Canvas.ClipRect(GetClipPixels(list.Clips[batch.Clip]));
        using var shader = GetOrCreateImage(batch.Texture).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        using var paint = new SKPaint { Shader = shader, BlendMode = GetBlendMode(batch.Material.Blend) };
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, positions, textureCoordinates, colors);
        surface.Canvas.DrawVertices(vertices, SKBlendMode.Modulate, paint);
        surface.Canvas.Restore();
    }

    /// <param name="clip">In fractions of the canvas from its lower left corner.</param>
    SKRect GetClipPixels(Rect clip) => new(clip.X * Width, (1 - clip.Top) * Height, clip.Right * Width, (1 - clip.Y) * Height);

    SKImage GetOrCreateImage(Texture texture)
    {
        if (images.TryGetValue(texture, out var image)) return image;
        return images[texture] = texture switch
        {
            PixelTexture pixels => SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels.Pixels),
            FileTexture file => SKImage.FromEncodedData(file.Path),
            _ => throw new NotSupportedException($"Can't draw the texture '{texture.Name}': it exists only on a graphics device"),
        };
    }

    /// <summary>Discards the images of textures that are written by code, because their pixels may change before the next draw list.</summary>
    void DiscardWrittenImages()
    {
        foreach (var texture in images.Keys.OfType<PixelTexture>().ToList())
        {
            images[texture].Dispose();
            images.Remove(texture);
        }
    }

    static SKBlendMode GetBlendMode(BlendMode blend) => blend switch
    {
        BlendMode.Additive => SKBlendMode.Plus,
        BlendMode.Multiply => SKBlendMode.Multiply,
        BlendMode.Opaque => SKBlendMode.Src,
        _ => SKBlendMode.SrcOver,
    };

    /// <param name="color">A vertex colour, with red in its lowest byte and alpha in its highest.</param>
    static SKColor Unpremultiply(uint color)
    {
        uint alpha = color >> 24;
        if (alpha == 0) return SKColor.Empty;
        return new(GetChannel(0), GetChannel(8), GetChannel(16), (byte)alpha);

        byte GetChannel(int shift) => (byte)Math.Min((color >> shift & 0xFF) * 255 / alpha, 255);
    }
}
