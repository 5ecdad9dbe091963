using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vell.Engine;
using Color = Microsoft.Xna.Framework.Color;

namespace Vell.Benchmarks;

/// <summary>Draws a frame with the window library's own sprite batch, one quad at a time. Leaves out what the frame draws into textures.</summary>
sealed class QuadBatch(GraphicsDevice device, FrameOutput output)
{
    /// <summary>A draw list contains two triangles for each quad.</summary>
    public const int IndicesPerQuad = 6;

    static readonly RasterizerState withClipping = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    readonly SpriteBatch batch = new(device);

    public void Draw(RenderFrame frame)
    {
        device.Clear(Color.Black);
        for (int i = 0; i < frame.PassCount; i++)
            if (frame[i].Target == null) Draw(frame[i]);
        device.Viewport = new(device.PresentationParameters.Bounds);
    }

    void Draw(RenderPass pass)
    {
        var list = pass.List;
        // Null before the first batch, and -1 without a clip rectangle.
        int? clip = null;
        device.Viewport = new(ToPixels(device.PresentationParameters.Bounds, pass.Viewport));
        foreach (ref readonly var drawBatch in list.Batches)
        {
            if (drawBatch.Clip != clip)
            {
                if (clip != null) batch.End();
                clip = drawBatch.Clip;
                device.ScissorRectangle = drawBatch.Clip < 0 ? device.Viewport.Bounds : ToPixels(device.Viewport.Bounds, list.Clips[drawBatch.Clip]);
                batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, withClipping);
            }
            var texture = output.Textures.GetOrPlaceholder(drawBatch.Texture);
            bool isAdditive = drawBatch.Material.Blend == BlendMode.Additive;
            for (int i = 0; i < drawBatch.IndexCount; i += IndicesPerQuad)
                Draw(list, texture, list.Indices[(drawBatch.FirstIndex + i)..], pass.ViewProjection, isAdditive);
        }
        if (clip != null) batch.End();
    }

    /// <param name="indices">The indices of the quad's vertices, followed by those of other quads.</param>
    void Draw(DrawList list, Texture2D texture, ReadOnlySpan<int> indices, in Matrix viewProjection, bool isAdditive)
    {
        ref readonly var lowerLeft = ref list.Vertices[indices[0]];
        ref readonly var upperLeft = ref list.Vertices[indices[1]];
        ref readonly var upperRight = ref list.Vertices[indices[2]];
        var position = ToPixels(upperLeft.Position, viewProjection);
        var topEdge = ToPixels(upperRight.Position, viewProjection) - position;
        var leftEdge = ToPixels(lowerLeft.Position, viewProjection) - position;
        var textureSize = new Vector2(texture.Width, texture.Height);
        var sourceMin = Vector2.Min(lowerLeft.Uv, upperRight.Uv) * textureSize;
        var sourceMax = Vector2.Max(lowerLeft.Uv, upperRight.Uv) * textureSize;
        var source = new Rectangle((int)sourceMin.X, (int)sourceMin.Y, Math.Max((int)(sourceMax.X - sourceMin.X), 1), Math.Max((int)(sourceMax.Y - sourceMin.Y), 1));
        var size = new Vector2(topEdge.Length(), leftEdge.Length());
        var color = new Color(lowerLeft.Color);
        // With an alpha of 0, additive quads don't cover what is behind them.
        if (isAdditive) color.A = 0;
        var flip = lowerLeft.Uv.X > upperRight.Uv.X ? SpriteEffects.FlipHorizontally : SpriteEffects.None;
        float rotation = MathF.Atan2(topEdge.Y, topEdge.X);
        batch.Draw(texture, position, source, color, rotation, origin: Vector2.Zero, scale: size / source.Size.ToVector2(), flip, layerDepth: 0);
    }

    Vector2 ToPixels(Vector3 position, in Matrix viewProjection)
    {
        var projected = Vector4.Transform(new Vector4(position, 1), viewProjection);
        return new((projected.X / projected.W + 1) / 2 * device.Viewport.Width, (1 - projected.Y / projected.W) / 2 * device.Viewport.Height);
    }

    /// <param name="area">A part of <paramref name="bounds"/>, in fractions from its lower left corner.</param>
    static Rectangle ToPixels(Rectangle bounds, Rect area) => new(bounds.X + (int)(area.X * bounds.Width), bounds.Y + (int)((1 - area.Top) * bounds.Height),
        (int)(area.Width * bounds.Width), (int)(area.Height * bounds.Height));
}
