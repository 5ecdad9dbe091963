namespace Vell.Engine;

/// <summary>One camera's picture: where it goes, how the world lies in it, and what is in it.</summary>
public sealed class RenderPass
{
    public readonly DrawList List = new();

    /// <summary>Null: the screen.</summary>
    public RenderTexture? Target;

    /// <summary>Fractions of the target from its lower left corner.</summary>
    public Rect Viewport = new(0, 0, 1, 1);

    /// <summary>World to clip space: x and y from -1 to 1, y up, z from 0 (near) to 1.</summary>
    public Matrix ViewProjection = Matrix.Identity;

    /// <summary>Null keeps what earlier passes drew.</summary>
    public Color? Clear;
}

/// <summary>Everything that one frame shows, in drawing order; made by the world, read by the output that draws.</summary>
public sealed class RenderFrame
{
    readonly List<RenderPass> passes = [];
    internal readonly List<FileTexture> TexturesToPrepare = [];

    /// <summary>Gets the finished picture once; lost when nothing draws.</summary>
    public Action<Picture>? Capture { get; set; }

    /// <summary>What is seen beside the screen in a window of another shape.</summary>
    public Color LetterboxColor { get; set; } = Color.Black;

    /// <summary>Nothing moves on the screen: whoever draws the frame may take its time to clear up afterwards.</summary>
    public bool NeedsMemoryCleanup { get; internal set; }

    public int PassCount { get; private set; }

    public RenderPass this[int index] => passes[index];

    public void Reset() => PassCount = 0;

    /// <summary>Reads the file in the background, so that it can be drawn soon without a pause. Drawing works without this, too.</summary>
    public void Prepare(FileTexture texture) => TexturesToPrepare.Add(texture);

    /// <summary>A cleared pass; passes are used again from frame to frame.</summary>
    public RenderPass AddPass()
    {
        if (PassCount == passes.Count) passes.Add(new());
        var pass = passes[PassCount++];
        pass.List.Clear();
        pass.Target = null;
        pass.Viewport = new(0, 0, 1, 1);
        pass.ViewProjection = Matrix.Identity;
        pass.Clear = null;
        return pass;
    }
}
