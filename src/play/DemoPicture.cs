/*
 * Draws an animated test scene from one generated ball texture and a set of materials. Each frame
 * records two passes: the first draws a swinging ball into a small texture, the second draws the
 * whole canvas and shows that texture as a quad. Elapsed time drives the movement, and the
 * optional callback runs once both passes are recorded. Positions are in canvas units with y
 * upward, and View maps them to the screen.
 */
using Vell.Engine;
using Vector2 = Microsoft.Xna.Framework.Vector2;
using Matrix = Microsoft.Xna.Framework.Matrix;

namespace Vell.Play;

/// <summary>One picture with every way to draw: blending, clipping, effects, a texture that a camera draws into, and the fingers.</summary>
sealed class DemoPicture(Action<DemoPicture, RenderFrame>? afterFrame = null) : IGame
{
    readonly PixelTexture ball = MakeBall();
    readonly RenderTexture inset = new("Inset", 300, 300);
    /// <summary>
    /// The order sets the place in the grid: index 4, the glow, lands in column 1 and row 1, at
    /// (560, height - 670).
    /// </summary>
    readonly Material[] effects =
    [
        Material.Default, Make(Shaders.Tint, "Add", new Color(0, .6f, 1, .5f)), new("Grey", Shaders.Greyscale),
        Make(Shaders.Dissolve, "Amount", new Color(.45f, 0, 0)), new("Glow", Shaders.Glow), Make(Shaders.Flash, "Amount", new Color(.8f, 0, 0)),
        new("Mask", Shaders.InvertedMask), Material.Additive, new("Multiply", Shader.Plain, BlendMode.Multiply),
    ];
    double time;

    public int Frames { get; private set; }

    public void Frame(double elapsedSeconds, InputState input, RenderFrame frame, ScreenInfo screen)
    {
        time += elapsedSeconds;
        Frames++;

        var small = frame.AddPass();
        small.Target = inset;
        small.Clear = Color.FromHex("#20406080");
        small.ViewProjection = View(100, 100);
        // The center swings between 30 and 70, so the ball of radius 30 just touches the sides of
        // the 100 unit wide view.
        Draw(small.List, Material.Default, new(50 + 20 * MathF.Sin((float)time * 2), 50), 30, Color.White);

        float height = screen.CanvasHeight;
        var main = frame.AddPass();
        main.Clear = Color.FromHex("#2B3A67");
        main.ViewProjection = View(ScreenInfo.CanvasWidth, height);
        var list = main.List;
        // Both bands come before the balls because they lie behind the bottom row, where the
        // blending materials need something to blend with.
        Area(list, Material.Default, PixelTexture.White, new(0, height - 1300, 1125, 160), Color.FromHex("#F2A541"));
        Area(list, Material.Default, PixelTexture.White, new(0, height - 1000, 1125, 200), Color.FromHex("#3CA88B"));
        for (int i = 0; i < effects.Length; i++)
            Draw(list, effects[i], new(190 + i % 3 * 370, height - 300 - i / 3 * 370), 160, Color.White);

        list.SetClip(new(.1f, .1f, .35f, .15f));
        // Neighbours are 50 apart with radius 90, so they overlap and their alpha of .8 shows the
        // drawing order.
        for (int i = 0; i < 12; i++)
            Draw(list, Material.Default, new(60 + i * 50, 330 + 60 * MathF.Sin(i + (float)time)), 90, new(1, 1 - i / 12f, i / 12f, .8f));
        // Without this, the clip would also cut off the inset and the touches.
        list.SetClip(null);
        Area(list, Material.Default, inset, new(650, 200, 300, 300), Color.White);
        foreach (var touch in input.Touches)
            Draw(list, Material.Additive, touch.Position / screen.PixelsPerUnit, 60, new(.5f, .5f, .5f));
        afterFrame?.Invoke(this, frame);
    }

    public void Pause(bool paused) { }

    public void Quit() { }

    /// <summary>
    /// Scales 0..width to 0..2, then shifts it to -1..1, so (0, 0) is the lower left corner.
    /// </summary>
    static Matrix View(float width, float height) =>
        Matrix.CreateScale(2 / width, 2 / height, 1) * Matrix.CreateTranslation(-1, -1, 0);

    static Material Make(Shader shader, string parameter, Color value)
    {
        var material = new Material(shader.Name, shader);
        material.Set(parameter, value);
        return material;
    }

    void Draw(DrawList list, Material material, Vector2 center, float radius, Color color) =>
        Area(list, material, ball, new(center.X - radius, center.Y - radius, radius * 2, radius * 2), color);

    static void Area(DrawList list, Material material, Texture texture, Rect area, Color color)
    {
        uint packed = DrawList.Pack(color);
        // V is 1 at the bottom and 0 at the top, so the first row of a pixel texture appears
        // uppermost.
        list.Quad(texture, material, new(new(area.X, area.Y, 0), new(0, 1), packed), new(new(area.X, area.Top, 0), new(0, 0), packed),
            new(new(area.Right, area.Top, 0), new(1, 0), packed), new(new(area.Right, area.Y, 0), new(1, 1), packed));
    }

    static PixelTexture MakeBall()
    {
        const int size = 128;
        var texture = new PixelTexture("Ball", size, size);
        for (int y = 0; y < size; y++)
            for (int x = 0; x < size; x++)
            {
                // The half pixel measures from pixel centers: x runs from -63.5 to 63.5, which
                // keeps the ball symmetrical.
                float distance = new Vector2(x - size / 2f + .5f, y - size / 2f + .5f).Length() / (size / 2f);
                float light = Math.Clamp(1.2f - new Vector2(x - 45, y - 40).Length() / 90, 0, 1);
                var color = Color.Lerp(Color.FromHex("#7A1E3A"), Color.FromHex("#FFB36B"), light);
                // Opaque up to a distance of .975, then fading to 0 at the rim, which smooths the
                // edge over about 1.6 pixels.
                uint pixel = DrawList.Pack(color.WithAlpha(Math.Clamp((1 - distance) * 40, 0, 1)));
                BitConverter.TryWriteBytes(texture.Pixels.AsSpan((y * size + x) * 4), pixel);
            }
        return texture;
    }
}
