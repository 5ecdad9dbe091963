using System.Runtime;
using Microsoft.Xna.Framework.Graphics;
using GraphicsDeviceManager = Microsoft.Xna.Framework.GraphicsDeviceManager;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Vell.Engine;

/// <summary>The output that draws a <see cref="RenderFrame"/> with the graphics driver.</summary>
sealed class FrameOutput(GraphicsDevice device)
{
    /// <summary>The bytes that can be allocated before the next garbage collection. A minute of battle allocates about five million.</summary>
    const int AllocationBudget = 32 << 20;

    static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new VertexElement(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    // All colours are premultiplied. Additive blending adds to the colour behind it and doesn't change its alpha.
    static readonly BlendState additive = new()
    {
        ColorSourceBlend = Blend.One,
        ColorDestinationBlend = Blend.One,
        AlphaSourceBlend = Blend.Zero,
        AlphaDestinationBlend = Blend.One,
    };
    static readonly BlendState multiply = new()
    {
        ColorSourceBlend = Blend.DestinationColor,
        ColorDestinationBlend = Blend.InverseSourceAlpha,
        AlphaSourceBlend = Blend.Zero,
        AlphaDestinationBlend = Blend.One,
    };
    static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    static FrameOutput() => SystemHeap.LimitRetainedMemory();

    public readonly DeviceTextures Textures = new(device);
    readonly DrawList clearingQuad = new();
    DynamicVertexBuffer? vertices;
    DynamicIndexBuffer? indices;
    int passNumber;

    /// <summary>Configures a window for this output. Call it in the window's constructor.</summary>
    public static GraphicsDeviceManager SetUp(Microsoft.Xna.Framework.Game window, int width, int height)
    {
        var graphics = new GraphicsDeviceManager(window)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
        };
        // Keeps the contents of the screen, because cameras that draw into textures come between those that draw to the screen.
        graphics.PreparingDeviceSettings += (_, e) =>
            e.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        window.IsFixedTimeStep = false;
        window.InactiveSleepTime = TimeSpan.Zero;
        return graphics;
    }

    /// <param name="frame">What to draw.</param>
    /// <param name="screen">The part of the window that the screen's passes fill. The rest gets the frame's surrounding colour.</param>
    public void Draw(RenderFrame frame, Rectangle screen)
    {
        Textures.BeginFrame(frame);

        device.SetRenderTarget(null);
        device.Clear(new Microsoft.Xna.Framework.Color(DrawList.Pack(frame.LetterboxColor)));
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipped;
        RenderTexture? target = null;
        for (int i = 0; i < frame.PassCount; i++)
        {
            var pass = frame[i];
            if (pass.Target != target)
            {
                target = pass.Target;
                device.SetRenderTarget(target == null ? null : Textures.GetTarget(target));
            }
            Draw(pass, target == null ? screen : new(0, 0, target.Width, target.Height));
        }
        if (target != null) device.SetRenderTarget(null);
        if (frame.NeedsMemoryCleanup) CleanUpMemory();
    }

    /// <summary>
    /// Collects garbage now and postpones the next collection as far as possible. Usually the next battle is over by then, so that it isn't
    /// interrupted.
    /// </summary>
    void CleanUpMemory()
    {
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) GC.EndNoGCRegion();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        Textures.ReleaseUnused();
        GC.TryStartNoGCRegion(AllocationBudget);
    }

    /// <summary>Reads the pixels that have been drawn into this part of the window since it was last presented.</summary>
    public Screenshot Read(Rectangle area)
    {
        byte[] pixels = new byte[area.Width * area.Height * 4];
        device.GetBackBufferData(area, pixels, 0, pixels.Length);
        // Makes the alpha of each pixel opaque.
        for (int i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
        return new(area.Width, area.Height, pixels);
    }

    void Draw(RenderPass pass, Rectangle area)
    {
        var view = ToPixels(area, pass.Viewport);
        if (view.Width <= 0 || view.Height <= 0) return;
        device.Viewport = new(view);
        if (pass.ClearColor is { } color) Fill(color, view);
        if (pass.List.BatchCount > 0) Draw(pass.List, pass.ViewProjection, view, blendOverride: null);
    }

    // Draws a rectangle, because the driver's own clear ignores the viewport.
    void Fill(Color color, Rectangle view)
    {
        uint packed = DrawList.Pack(color);
        clearingQuad.Clear();
        clearingQuad.AddQuad(PixelTexture.White, Material.Default, new(new(-1, -1, 0), default, packed), new(new(-1, 1, 0), default, packed),
            new(new(1, 1, 0), default, packed), new(new(1, -1, 0), default, packed));
        Draw(clearingQuad, Matrix.Identity, view, BlendState.Opaque);
    }

    void Draw(DrawList list, in Matrix viewProjection, Rectangle view, BlendState? blendOverride)
    {
        passNumber++;
        Upload(list);
        Material? material = null;
        Texture? texture = null;
        // -1 means no clip rectangle, so the first batch always differs from this.
        int clip = -2;
        bool isVisible = true;
        foreach (ref readonly var batch in list.Batches)
        {
            if (batch.Clip != clip)
            {
                clip = batch.Clip;
                var visibleArea = clip < 0 ? view : Rectangle.Intersect(view, ToPixels(view, list.Clips[clip]));
                isVisible = visibleArea.Width > 0 && visibleArea.Height > 0;
                if (isVisible) device.ScissorRectangle = visibleArea;
            }
            if (!isVisible) continue;
            if (batch.Material != material)
            {
                material = batch.Material;
                device.BlendState = blendOverride ?? BlendOf(material);
                DeviceShader.Of(material.Shader, device).Apply(material, viewProjection, passNumber);
                // Applying a shader also resets the device's texture.
                texture = null;
            }
            if (batch.Texture != texture)
            {
                texture = batch.Texture;
                device.Textures[0] = Textures.GetOrPlaceholder(texture);
                device.SamplerStates[0] = texture.Repeats ? DeviceTextures.Wrapping : DeviceTextures.Clamping;
            }
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstIndex, batch.IndexCount / 3);
        }
    }

    void Upload(DrawList list)
    {
        if (vertices == null || vertices.VertexCount < list.VertexCount)
        {
            vertices?.Dispose();
            vertices = new(device, layout, Math.Max(list.VertexArray.Length, 4096), BufferUsage.WriteOnly);
        }
        if (indices == null || indices.IndexCount < list.IndexCount)
        {
            indices?.Dispose();
            indices = new(device, IndexElementSize.ThirtyTwoBits, Math.Max(list.IndexArray.Length, 6144), BufferUsage.WriteOnly);
        }
        vertices.SetData(list.VertexArray, 0, list.VertexCount, SetDataOptions.Discard);
        indices.SetData(list.IndexArray, 0, list.IndexCount, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
    }

    static BlendState BlendOf(Material material) => material.Blend switch
    {
        BlendMode.Additive => additive,
        BlendMode.Multiply => multiply,
        BlendMode.Opaque => BlendState.Opaque,
        _ => BlendState.AlphaBlend,
    };

    /// <summary>Converts fractions from the lower left corner to whole pixels from the top. Adjacent areas meet without a gap.</summary>
    static Rectangle ToPixels(Rectangle area, Rect part)
    {
        int left = Pixel(part.X * area.Width), right = Pixel(part.Right * area.Width);
        int top = Pixel((1 - part.Top) * area.Height), bottom = Pixel((1 - part.Y) * area.Height);
        return new(area.X + left, area.Y + top, right - left, bottom - top);

        // Limits the value, because viewports far outside the screen would exceed the range of an int.
        static int Pixel(float value) => (int)MathF.Round(Math.Clamp(value, -100000, 100000));
    }
}
