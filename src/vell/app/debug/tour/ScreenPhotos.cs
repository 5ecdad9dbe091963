namespace Vell.App.Debug;

/// <summary>Saves pictures of the screen to a folder.</summary>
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

    /// <summary>The number of pictures that consist of a single colour.</summary>
    public int EmptyCount { get; private set; }

    /// <summary>Takes a picture of the next frame. A coroutine that yields the result goes on when the picture is saved.</summary>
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
