/*
 * Races two renderers over one random scene and fails the run if the engine is too slow.
 * LoadContent builds the sprites and gives both sides textures with the same pixels. Each Draw
 * then times the engine first and the sprite batch second, and Time waits for the picture after
 * each, so that neither pays for the other's work. Once the warm-up is over, the times collect in
 * two lists, until the last measured frame calls Report, which compares the medians, sets the exit
 * code and ends the game.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vell.Engine;
using Color = Microsoft.Xna.Framework.Color;

namespace Vell.Benchmarks;

/// <summary>
/// Draws 2,000 sprites with 20 textures in mixed order in a window of the default size, in turn by the engine and by the window library's own
/// sprite batch. The engine may take at most 1.3 times as long. Run with: dotnet run -c Release --project benchmarks -- drawing
/// </summary>
sealed class SpriteDrawing : Microsoft.Xna.Framework.Game
{
    /// <summary>
    /// Frames 1 to 60 only warm up, and frames 61 to 460 are measured.
    /// </summary>
    const int SpriteCount = 2000, TextureCount = 20, TextureSize = 128, BytesPerPixel = 4, MeasuredFrames = 400, WarmUpFrames = 60;
    const float MaxTimeRatio = 1.3f;

    readonly (int Texture, Vector2 Position, float Size)[] sprites = new (int, Vector2, float)[SpriteCount];
    readonly PixelTexture[] engineTextures = new PixelTexture[TextureCount];
    readonly Texture2D[] batchTextures = new Texture2D[TextureCount];
    readonly List<double> engineTimes = [], batchTimes = [];
    readonly RenderFrame frame = new();
    readonly Color[] pixel = new Color[1];
    SpriteBatch batch = null!;
    FrameOutput output = null!;
    long allocatedByEngine;
    int frameNumber;

    /// <summary>
    /// Turns off the wait for the screen's refresh, which could otherwise hide how long the drawing
    /// takes.
    /// </summary>
    public SpriteDrawing() =>
        FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;

    protected override void LoadContent()
    {
        // The fixed seed gives the same scene in each run, so that results can be compared.
        var random = new Random(1);
        for (int i = 0; i < TextureCount; i++)
        {
            var texture = engineTextures[i] = new($"Texture {i}", TextureSize, TextureSize);
            for (int offset = 0; offset < texture.Pixels.Length; offset += BytesPerPixel)
            {
                // The right half of each texture is translucent.
                float alpha = offset / BytesPerPixel % TextureSize < TextureSize / 2 ? 1 : .5f;
                // Red differs between textures, from 0 for the first to 0.95 for the last, and
                // green grows from the first pixel to the last.
                var color = new Vell.Engine.Color(i / (float)TextureCount, offset / (float)texture.Pixels.Length, .5f, alpha);
                BitConverter.TryWriteBytes(texture.Pixels.AsSpan(offset), DrawList.Pack(color));
            }
            batchTextures[i] = new(GraphicsDevice, TextureSize, TextureSize);
            batchTextures[i].SetData(texture.Pixels);
        }
        // The upper bounds are exclusive, so sizes go from 24 to 71. Sprites near the far edges
        // reach beyond the window.
        for (int i = 0; i < SpriteCount; i++)
            sprites[i] = (random.Next(TextureCount), new(random.Next(DesktopHost.DefaultWidth), random.Next(DesktopHost.DefaultHeight)), random.Next(24, 72));
        batch = new(GraphicsDevice);
        output = new(GraphicsDevice);
    }

    protected override void Draw(GameTime gameTime)
    {
        frameNumber++;
        long before = GC.GetAllocatedBytesForCurrentThread();
        double engineTime = Time(DrawWithEngine);
        long after = GC.GetAllocatedBytesForCurrentThread();
        double batchTime = Time(DrawWithBatch);
        if (frameNumber <= WarmUpFrames) return;
        // Counts this thread's allocations during the engine's turn only, including the delegate
        // made for Time. The lists of times grow after the second reading and don't count.
        allocatedByEngine += after - before;
        engineTimes.Add(engineTime);
        batchTimes.Add(batchTime);
        if (frameNumber == WarmUpFrames + MeasuredFrames) Report();
    }

    double Time(Action draw)
    {
        long start = Stopwatch.GetTimestamp();
        draw();
        // Reading a pixel waits until everything is drawn.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, startIndex: 0, elementCount: 1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    void DrawWithEngine()
    {
        frame.Reset();
        var pass = frame.AddPass();
        // From pixels to clip space, which reaches from -1 to 1.
        pass.ViewProjection = Matrix.CreateScale(2f / DesktopHost.DefaultWidth, 2f / DesktopHost.DefaultHeight, 1) * Matrix.CreateTranslation(-1, -1, 0);
        foreach (var (texture, position, size) in sprites)
        {
            const uint White = uint.MaxValue;
            // Y grows upwards here but downwards in the sprite batch. The two pictures are
            // mirrored vertically, yet each sprite covers the same number of pixels.
            var (left, right, bottom, top) = (position.X, position.X + size, position.Y, position.Y + size);
            pass.List.AddQuad(engineTextures[texture], Material.Default, new(new(left, bottom, 0), new(0, 1), White),
                new(new(left, top, 0), new(0, 0), White), new(new(right, top, 0), new(1, 0), White),
                new(new(right, bottom, 0), new(1, 1), White));
        }
        output.Draw(frame, new(0, 0, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight));
    }

    void DrawWithBatch()
    {
        // Also wipes out the engine's picture, so that the batch starts from an empty window.
        GraphicsDevice.Clear(Color.Black);
        batch.Begin();
        foreach (var (texture, position, size) in sprites)
            batch.Draw(batchTextures[texture], new Rectangle((int)position.X, (int)position.Y, (int)size, (int)size), Color.White);
        batch.End();
    }

    void Report()
    {
        engineTimes.Sort();
        batchTimes.Sort();
        // Needs sorted lists with all 400 times. Index 200 is the upper of the two middle values.
        double engineTime = engineTimes[MeasuredFrames / 2], batchTime = batchTimes[MeasuredFrames / 2], ratio = engineTime / batchTime;
        Console.WriteLine(FormattableString.Invariant(
            $"Median frame: engine {engineTime:0.00} ms, sprite batch {batchTime:0.00} ms, ratio {ratio:0.00} (limit: {MaxTimeRatio}); allocated: {allocatedByEngine / MeasuredFrames} bytes"));
        Environment.ExitCode = ratio <= MaxTimeRatio ? 0 : 1;
        Exit();
    }
}
