namespace Vell.Engine;

/// <summary>The cameras and renderers of a world. The renderers are sorted anew for each camera and frame.</summary>
public sealed class RenderList
{
    readonly List<Camera> cameras = [];
    readonly List<Renderer> renderers = [];
    readonly HashSet<FileTexture> texturesToPrepare = [];
    Entry[] entries = new Entry[256];
    int nextSequence;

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

    /// <summary>The active virtual cameras, in the order of their activation.</summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];

    /// <summary>Raised before a camera draws.</summary>
    public event Action<Camera>? OnBeforeCamera;

    /// <summary>Reads a texture in the background that will soon be shown, so that nothing has to wait for it then.</summary>
    public void Prepare(Texture texture)
    {
        if (texture is FileTexture file) texturesToPrepare.Add(file);
    }

    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Renderer renderer)
    {
        renderer.Sequence = nextSequence++;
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
            pass.ClearColor = camera.Background;
            pass.ViewProjection = camera.ViewProjection;
            Draw(pass.List, camera);
        }
    }

    /// <summary>Appends the canvases that a camera shows, in drawing order.</summary>
    internal void CollectCanvases(Camera camera, List<Canvas> results)
    {
        var visible = CollectSorted(camera);
        foreach (ref var entry in visible)
            if (entry.Renderer is Canvas canvas) results.Add(canvas);
        visible.Clear();
    }

    void Draw(DrawList list, Camera camera)
    {
        var visible = CollectSorted(camera);
        foreach (ref var entry in visible)
        {
            list.SetClip(null);
            var end = list.GetEnd();
            try
            {
                entry.Renderer.RaiseWillDraw();
                entry.Renderer.Draw(list, camera);
            }
            catch (Exception error)
            {
                list.RollBackTo(end);
                entry.Renderer.World.Log.Exception(error, entry.Renderer);
            }
        }
        visible.Clear();
    }

    /// <summary>Returns what a camera draws, in drawing order. Clear the span after use, so that it doesn't keep destroyed renderers in memory.</summary>
    Span<Entry> CollectSorted(Camera camera)
    {
        int count = Collect(camera);
        var visible = entries.AsSpan(0, count);
        visible.Sort(camera.SortsByDistance
            ? static (a, b) => FirstDifference(b.Distance.CompareTo(a.Distance), Order(a, b), a.Sequence.CompareTo(b.Sequence))
            : static (a, b) => FirstDifference(Order(a, b), b.Distance.CompareTo(a.Distance), a.Sequence.CompareTo(b.Sequence)));
        return visible;
    }

    int Collect(Camera camera)
    {
        int count = 0;
        var position = camera.Transform.Position;
        var forward = camera.Transform.Forward;
        for (int i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if ((camera.LayerMask >> renderer.Object.Layer & 1) == 0 || renderer is Canvas canvas && !canvas.IsSeenBy(camera)) continue;
            if (count == entries.Length) Array.Resize(ref entries, count * 2);
            entries[count++] = new(renderer, renderer.SortingLayer, renderer.SortingOrder,
                Vector3.Dot(renderer.SortingPoint - position, forward), renderer.Sequence);
        }
        return count;
    }

    // An insertion sort, because the list is short and nearly always sorted already.
    void SortCameras()
    {
        for (int i = 1; i < cameras.Count; i++)
            for (int j = i; j > 0 && cameras[j - 1].Depth > cameras[j].Depth; j--)
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
    }

    static int Order(in Entry a, in Entry b) => FirstDifference(a.Layer.CompareTo(b.Layer), a.Order.CompareTo(b.Order));

    /// <summary>Returns the first comparison that isn't 0.</summary>
    static int FirstDifference(int first, int second, int third = 0) => first != 0 ? first : second != 0 ? second : third;
}
