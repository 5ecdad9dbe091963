namespace Vell.Engine;

/// <summary>The drawing of one camera in a frame: its target, projection and triangles.</summary>
public sealed class RenderPass
{
    public readonly DrawList List = new();

    /// <summary>The texture to draw into; null for the screen.</summary>
    public RenderTexture? Target;

    /// <summary>The area to draw into, as fractions of the target from its lower left corner.</summary>
    public Rect Viewport = new(0, 0, 1, 1);

    /// <summary>The matrix from world to clip space: x and y from -1 to 1, y up, z from 0 (near) to 1.</summary>
    public Matrix ViewProjection = Matrix.Identity;

    /// <summary>The colour to clear with. Null keeps what earlier passes have drawn.</summary>
    public Color? ClearColor;
}

/// <summary>Everything that one frame shows, in drawing order. The world fills it, and the output draws it.</summary>
public sealed class RenderFrame
{
    readonly List<RenderPass> passes = [];
    internal readonly List<FileTexture> TexturesToPrepare = [];

    /// <summary>Called once with a screenshot of the finished frame. Never called if no output draws it.</summary>
    public Action<Screenshot>? Capture { get; set; }

    /// <summary>The colour beside the screen, in a window with another aspect ratio.</summary>
    public Color LetterboxColor { get; set; } = Color.Black;

    /// <summary>
    /// Whether the output should free unused memory after drawing this frame. The game asks for it when nothing moves on the screen, because
    /// it takes a while.
    /// </summary>
    public bool NeedsMemoryCleanup { get; internal set; }

    public int PassCount { get; private set; }

    public RenderPass this[int index] => passes[index];

    public void Reset() => PassCount = 0;

    /// <summary>Reads a texture's file in the background, so that it can soon be drawn without a delay. Drawing works without this, too.</summary>
    public void Prepare(FileTexture texture) => TexturesToPrepare.Add(texture);

    /// <summary>Adds an empty pass. Passes are reused from frame to frame.</summary>
    public RenderPass AddPass()
    {
        if (PassCount == passes.Count) passes.Add(new());
        var pass = passes[PassCount++];
        pass.List.Clear();
        pass.Target = null;
        pass.Viewport = new(0, 0, 1, 1);
        pass.ViewProjection = Matrix.Identity;
        pass.ClearColor = null;
        return pass;
    }
}
