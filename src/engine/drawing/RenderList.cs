namespace Vell.Engine;

/// <summary>What a world has to draw: its cameras and renderers, sorted anew for each camera and frame.</summary>
public sealed class RenderList
{
    readonly List<Camera> cameras = [];
    readonly List<Renderer> renderers = [];
    readonly HashSet<FileTexture> texturesToPrepare = [];
    Entry[] entries = new Entry[256];
    int sequence;

    record struct Entry(Renderer Renderer, int Layer, int Order, float Distance, int Sequence);

    /// <summary>Active cameras, lowest depth first.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            SortCameras();
            return cameras;
        }
    }

    public Camera? MainCamera => cameras.Find(static camera => camera.IsMain) ?? (cameras.Count > 0 ? cameras[0] : null);

    /// <summary>The active ones, in the order of their activation.</summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];

    /// <summary>Called before a camera draws.</summary>
    public event Action<Camera>? OnBeforeCamera;

    /// <summary>Has a picture read in the background that will be shown soon, so that nothing waits for it then.</summary>
    public void Prepare(Texture texture)
    {
        if (texture is FileTexture file) texturesToPrepare.Add(file);
    }

    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Renderer renderer)
    {
        renderer.Sequence = sequence++;
        renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer) => renderers.Remove(renderer);

    internal void Draw(World world, RenderFrame frame)
    {
        foreach (var texture in texturesToPrepare) frame.Prepare(texture);
        texturesToPrepare.Clear();
        SortCameras();
        for (int i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            world.Notify(OnBeforeCamera, camera, static (listener, camera) => listener(camera));
            var pass = frame.AddPass();
            pass.Target = camera.Target;
            pass.Viewport = camera.Viewport;
            pass.Clear = camera.Background;
            pass.ViewProjection = camera.ViewProjection;
            Draw(pass.List, camera);
        }
    }

    /// <summary>The canvases that a camera shows, in drawing order.</summary>
    internal void CollectCanvases(Camera camera, List<Canvas> into)
    {
        var seen = Sorted(camera);
        foreach (ref var entry in seen)
            if (entry.Renderer is Canvas canvas) into.Add(canvas);
        seen.Clear();
    }

    void Draw(DrawList list, Camera camera)
    {
        var seen = Sorted(camera);
        foreach (ref var entry in seen)
        {
            list.SetClip(null);
            var before = list.Mark();
            try
            {
                entry.Renderer.RaiseWillDraw();
                entry.Renderer.Draw(list, camera);
            }
            catch (Exception exception)
            {
                list.RollBackTo(before);
                entry.Renderer.World.Log.Exception(exception, entry.Renderer);
            }
        }
        seen.Clear();
    }

    Span<Entry> Sorted(Camera camera)
    {
        int count = Collect(camera);
        var seen = entries.AsSpan(0, count);
        seen.Sort(camera.SortsByDistance
            ? static (a, b) => First(b.Distance.CompareTo(a.Distance), Order(a, b), a.Sequence.CompareTo(b.Sequence))
            : static (a, b) => First(Order(a, b), b.Distance.CompareTo(a.Distance), a.Sequence.CompareTo(b.Sequence)));
        return seen;
    }

    int Collect(Camera camera)
    {
        int count = 0;
        var position = camera.Transform.Position;
        var ahead = camera.Transform.Forward;
        for (int i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if ((camera.LayerMask >> renderer.Object.Layer & 1) == 0 || renderer is Canvas canvas && !canvas.IsSeenBy(camera)) continue;
            if (count == entries.Length) Array.Resize(ref entries, count * 2);
            entries[count++] = new(renderer, renderer.SortingLayer, renderer.SortingOrder,
                Vector3.Dot(renderer.SortingPoint - position, ahead), renderer.Sequence);
        }
        return count;
    }

    // The list is short and nearly always in order already.
    void SortCameras()
    {
        for (int i = 1; i < cameras.Count; i++)
            for (int j = i; j > 0 && cameras[j - 1].Depth > cameras[j].Depth; j--)
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
    }

    static int Order(in Entry a, in Entry b) => First(a.Layer.CompareTo(b.Layer), a.Order.CompareTo(b.Order));

    /// <summary>The first comparison that tells them apart.</summary>
    static int First(int first, int second, int third = 0) => first != 0 ? first : second != 0 ? second : third;
}
