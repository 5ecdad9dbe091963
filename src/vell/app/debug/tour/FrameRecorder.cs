namespace Vell.App.Debug;

/// <summary>Saves every frame to a folder, to look at how things move. There are as many pictures per second as the world has frames.</summary>
public sealed class FrameRecorder : IDisposable
{
    readonly World world;
    readonly string folder;
    int count;

    public FrameRecorder(World world, string folder)
    {
        (this.world, this.folder) = (world, folder);
        world.OnRender += Capture;
    }

    public void Dispose() => world.OnRender -= Capture;

    void Capture(RenderFrame frame) => frame.Capture += picture => picture.Save(Path.Combine(folder, $"{count++:000000}.jpg"));
}
