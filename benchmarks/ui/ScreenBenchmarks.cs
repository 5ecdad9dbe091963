using BenchmarkDotNet.Attributes;
using Vell.App.Debug;
using Vell.Engine;

namespace Vell.Benchmarks;

/// <summary>
/// Measures frames of a very full screen: 300 buttons with 2,100 letters. Including the drawing, a frame should take less than 4 ms, or 8 ms
/// when everything has changed. These benchmarks measure the part before the drawing, which should allocate nothing.
/// </summary>
[MemoryDiagnoser]
public class ScreenBenchmarks
{
    readonly RenderFrame frame = new();
    readonly InputState input = new();
    readonly List<Label> labels = [];
    readonly string[] texts = [.. Enumerable.Range(0, 1000).Select(i => $"Nr {i:0000}")];
    World world = null!;
    ScrollView scroll = null!;
    int frameNumber;

    [GlobalSetup(Targets = [nameof(Unchanged), nameof(EveryTextChanged), nameof(EverythingMoves)])]
    public void OpenButtons()
    {
        Open("A crowd").GetAllInChildren(labels);
        // Warms up: the first frames also allocate memory that later ones reuse.
        for (int i = 0; i < 10; i++) EveryTextChanged();
    }

    [GlobalSetup(Target = nameof(ScrollingRows))]
    public void OpenRows()
    {
        scroll = Open("A thousand rows").Transform.Find("Rows")!.Object.Get<ScrollView>()!;
        // Warms up: the first frames also allocate memory that later ones reuse.
        for (int i = 0; i < 400; i++) ScrollingRows();
    }

    [Benchmark]
    public void Unchanged() => Frame();

    [Benchmark]
    public void EveryTextChanged()
    {
        frameNumber++;
        for (int i = 0; i < labels.Count; i++) labels[i].Text = texts[(i + frameNumber) % texts.Length];
        Frame();
    }

    [Benchmark]
    public void EverythingMoves()
    {
        ((UIRect)world.Scenes.Loaded[0].Find<Gallery>()!.Current!.Transform).AnchoredPosition = new(++frameNumber % 50 + .3f, 0);
        Frame();
    }

    /// <summary>Allocates the texts of the rows that come into view, such as "Row 17".</summary>
    [Benchmark]
    public void ScrollingRows()
    {
        // From the top (1) to the bottom (0) and back.
        const int FramesPerWay = 2000;
        scroll.VerticalPosition = MathF.Abs(++frameNumber % (2 * FramesPerWay) / (float)FramesPerWay - 1);
        Frame();
    }

    SceneObject Open(string name)
    {
        world = new();
        // The gallery shows the game's controls on pages for developers.
        world.Scenes.Register(Gallery.Scene);
        var gallery = world.Scenes.Load(Gallery.SceneName).Find<Gallery>()!;
        gallery.Open(Gallery.Pages.First(page => page.Name == name));
        // The animator would keep the page in its place.
        gallery.Current!.Get<Animator>()!.Enabled = false;
        return gallery.Current;
    }

    void Frame() => world.Frame(elapsed: 1 / 60d, input, frame);
}
