namespace Vell.App.Debug;

/// <summary>Writes pictures of the screen into a folder.</summary>
public sealed class ScreenPhotos : IDisposable
{
    readonly World world;
    readonly string folder;
    string? pendingName;

    public ScreenPhotos(World world, string folder)
    {
        (this.world, this.folder) = (world, folder);
        world.OnRender += Capture;
    }

    public int Count { get; private set; }

    /// <summary>Pictures that show nothing but one colour.</summary>
    public int EmptyCount { get; private set; }

    /// <summary>Takes the next picture; a routine that yields the answer goes on when it is written.</summary>
    public IWait Take(string name)
    {
        pendingName = name;
        return new WaitUntil(() => pendingName == null);
    }

    public void Dispose() => world.OnRender -= Capture;

    void Capture(RenderFrame frame)
    {
        if (pendingName == null) return;
        frame.Capture += picture =>
        {
            picture.Save(Path.Combine(folder, pendingName + ".png"));
            Count++;
            if (picture.IsOneColored) EmptyCount++;
            pendingName = null;
        };
    }
}
