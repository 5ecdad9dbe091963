/*
 * Paints the batches of a draw list in order, as textured triangles on a Skia canvas, with images
 * that are loaded from the textures' files on first use and kept for later calls.
 */
using SkiaSharp;
using Vell.Engine;

namespace Vell.Art;

/// <summary>Shows what the engine would draw, without a graphics driver. World units are pixels of the canvas, y upwards from its foot.</summary>
sealed class DrawListPainter
{
    readonly Dictionary<Texture, SKImage> images = [];

    public void Paint(SKCanvas canvas, int height, DrawList list)
    {
        foreach (var batch in list.Batches)
        {
            // Only a FileTexture has the path to load from, so the cast throws for other textures.
            var image = ImageOf((FileTexture)batch.Texture);
            using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            using var paint = new SKPaint { Shader = shader, IsAntialias = true };
            var corners = list.Indices.Slice(batch.FirstIndex, batch.IndexCount).ToArray().Select(i => list.Vertices[i]).ToArray();
            // Skia's y counts downwards: at a height of 600, y 30 becomes 570. Its texture
            // coordinates are pixels of the image, so the fractions are multiplied by its size.
            canvas.DrawVertices(SKVertexMode.Triangles,
                [.. corners.Select(c => new SKPoint(c.Position.X, height - c.Position.Y))],
                [.. corners.Select(c => new SKPoint(c.Uv.X * image.Width, c.Uv.Y * image.Height))],
                null, paint);
        }
    }

    SKImage ImageOf(FileTexture texture)
    {
        if (!images.TryGetValue(texture, out var image)) images.Add(texture, image = Load(texture.Path));
        return image;
    }

    static SKImage Load(string path)
    {
        using var encoded = SKImage.FromEncodedData(path);
        return encoded.ToRasterImage(ensurePixelData: true);
    }
}
