using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vell.Engine;
using Color = Microsoft.Xna.Framework.Color;

namespace Vell.Benchmarks;

/// <summary>Draws the content of a frame with the window library's own sprite batch, one quad at a time.</summary>
sealed class QuadBatch(GraphicsDevice device, FrameOutput output)
{
    static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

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
        int clip = -2;
        device.Viewport = new(ToPixels(device.PresentationParameters.Bounds, pass.Viewport));
        foreach (ref readonly var drawBatch in list.Batches)
        {
            if (drawBatch.Clip != clip)
            {
                if (clip != -2) batch.End();
                clip = drawBatch.Clip;
                device.ScissorRectangle = clip < 0 ? device.Viewport.Bounds : ToPixels(device.Viewport.Bounds, list.Clips[clip]);
                batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, clipped);
            }
            var texture = output.Textures.GetOrPlaceholder(drawBatch.Texture);
            bool isAdditive = drawBatch.Material.Blend == BlendMode.Additive;
            for (int i = 0; i < drawBatch.IndexCount; i += 6) Draw(list, texture, list.Indices[(drawBatch.FirstIndex + i)..], pass.ViewProjection, isAdditive);
        }
        if (clip != -2) batch.End();
    }

    void Draw(DrawList list, Texture2D texture, ReadOnlySpan<int> corners, in Matrix view, bool isAdditive)
    {
        ref readonly var a = ref list.Vertices[corners[0]];
        ref readonly var b = ref list.Vertices[corners[1]];
        ref readonly var c = ref list.Vertices[corners[2]];
        Vector2 left = GetPixelPosition(a.Position, view), top = GetPixelPosition(b.Position, view), right = GetPixelPosition(c.Position, view), across = right - top;
        var from = Vector2.Min(a.Uv, c.Uv) * new Vector2(texture.Width, texture.Height);
        var to = Vector2.Max(a.Uv, c.Uv) * new Vector2(texture.Width, texture.Height);
        var source = new Rectangle((int)from.X, (int)from.Y, Math.Max((int)(to.X - from.X), 1), Math.Max((int)(to.Y - from.Y), 1));
        var size = new Vector2(across.Length(), (left - top).Length());
        var color = new Color(a.Color);
        // With an alpha of 0, additive quads don't cover what is behind them.
        if (isAdditive) color.A = 0;
        var flip = a.Uv.X > c.Uv.X ? SpriteEffects.FlipHorizontally : SpriteEffects.None;
        batch.Draw(texture, top, source, color, MathF.Atan2(across.Y, across.X), Vector2.Zero, size / source.Size.ToVector2(), flip, 0);
    }

    Vector2 GetPixelPosition(Vector3 position, in Matrix view)
    {
        var projected = Vector4.Transform(new Vector4(position, 1), view);
        return new((projected.X / projected.W + 1) / 2 * device.Viewport.Width, (1 - projected.Y / projected.W) / 2 * device.Viewport.Height);
    }

    static Rectangle ToPixels(Rectangle bounds, Rect area) => new(bounds.X + (int)(area.X * bounds.Width), bounds.Y + (int)((1 - area.Top) * bounds.Height),
        (int)(area.Width * bounds.Width), (int)(area.Height * bounds.Height));
}
