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
    const int Sprites = 2000, Textures = 20, Rounds = 400, WarmUp = 60;
    const float Limit = 1.3f;

    readonly (int Texture, Vector2 Position, float Size)[] sprites = new (int, Vector2, float)[Sprites];
    readonly PixelTexture[] engineTextures = new PixelTexture[Textures];
    readonly Texture2D[] batchTextures = new Texture2D[Textures];
    readonly List<double> engineTimes = [], batchTimes = [];
    readonly RenderFrame frame = new();
    readonly Color[] pixel = new Color[1];
    SpriteBatch batch = null!;
    FrameOutput output = null!;
    long allocated;
    int round;

    public SpriteDrawing() =>
        FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;

    protected override void LoadContent()
    {
        var random = new Random(1);
        for (int i = 0; i < Textures; i++)
        {
            var texture = engineTextures[i] = new($"Texture {i}", 128, 128);
            for (int p = 0; p < texture.Pixels.Length; p += 4)
                BitConverter.TryWriteBytes(texture.Pixels.AsSpan(p), DrawList.Pack(new(i / 20f, p / 65536f, .5f, p / 4 % 128 < 64 ? 1 : .5f)));
            batchTextures[i] = new(GraphicsDevice, 128, 128);
            batchTextures[i].SetData(texture.Pixels);
        }
        for (int i = 0; i < Sprites; i++)
            sprites[i] = (random.Next(Textures), new(random.Next(DesktopHost.DefaultWidth), random.Next(DesktopHost.DefaultHeight)), random.Next(24, 72));
        batch = new(GraphicsDevice);
        output = new(GraphicsDevice);
    }

    protected override void Draw(GameTime gameTime)
    {
        round++;
        long before = GC.GetAllocatedBytesForCurrentThread();
        double engineTime = Time(DrawWithEngine);
        long after = GC.GetAllocatedBytesForCurrentThread();
        double batchTime = Time(DrawWithBatch);
        if (round <= WarmUp) return;
        allocated += after - before;
        engineTimes.Add(engineTime);
        batchTimes.Add(batchTime);
        if (round == WarmUp + Rounds) Report();
    }

    double Time(Action draw)
    {
        long start = Stopwatch.GetTimestamp();
        draw();
        // Reading a pixel waits until everything is drawn.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, 0, 1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    void DrawWithEngine()
    {
        frame.Reset();
        var pass = frame.AddPass();
        pass.ViewProjection = Matrix.CreateScale(2f / DesktopHost.DefaultWidth, 2f / DesktopHost.DefaultHeight, 1) * Matrix.CreateTranslation(-1, -1, 0);
        foreach (var (texture, position, size) in sprites)
        {
            var (left, right, bottom, top) = (position.X, position.X + size, position.Y, position.Y + size);
            pass.List.AddQuad(engineTextures[texture], Material.Default, new(new(left, bottom, 0), new(0, 1), uint.MaxValue),
                new(new(left, top, 0), new(0, 0), uint.MaxValue), new(new(right, top, 0), new(1, 0), uint.MaxValue),
                new(new(right, bottom, 0), new(1, 1), uint.MaxValue));
        }
        output.Draw(frame, new(0, 0, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight));
    }

    void DrawWithBatch()
    {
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
        double engineTime = engineTimes[Rounds / 2], batchTime = batchTimes[Rounds / 2], ratio = engineTime / batchTime;
        Console.WriteLine(FormattableString.Invariant(
            $"engine {engineTime:0.00} ms, sprite batch {batchTime:0.00} ms, ratio {ratio:0.00} (limit {Limit}), allocated {allocated / Rounds} bytes a frame"));
        Environment.ExitCode = ratio <= Limit ? 0 : 1;
        Exit();
    }
}
