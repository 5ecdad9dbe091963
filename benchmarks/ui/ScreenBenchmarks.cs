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
    int turn;

    [GlobalSetup(Targets = [nameof(Unchanged), nameof(EveryTextChanged), nameof(EverythingMoves)])]
    public void OpenCrowd()
    {
        Open("A crowd").GetAllInChildren(labels);
        for (int i = 0; i < 10; i++) EveryTextChanged();
    }

    [GlobalSetup(Target = nameof(ScrollingRows))]
    public void OpenRows()
    {
        scroll = Open("A thousand rows").Transform.Find("Rows")!.Object.Get<ScrollView>()!;
        for (int i = 0; i < 400; i++) ScrollingRows();
    }

    [Benchmark]
    public void Unchanged() => Frame();

    [Benchmark]
    public void EveryTextChanged()
    {
        turn++;
        for (int i = 0; i < labels.Count; i++) labels[i].Text = texts[(i + turn) % texts.Length];
        Frame();
    }

    [Benchmark]
    public void EverythingMoves()
    {
        ((UIRect)world.Scenes.Loaded[0].Find<Gallery>()!.Current!.Transform).AnchoredPosition = new(++turn % 50 + .3f, 0);
        Frame();
    }

    /// <summary>Allocates the texts of the rows that come into view, such as "Row 17".</summary>
    [Benchmark]
    public void ScrollingRows()
    {
        scroll.VerticalPosition = MathF.Abs(++turn % 4000 / 2000f - 1);
        Frame();
    }

    SceneObject Open(string name)
    {
        world = new();
        world.Scenes.Register(Gallery.Scene);
        var gallery = world.Scenes.Load(Gallery.SceneName).Find<Gallery>()!;
        gallery.Open(Gallery.Pages.First(page => page.Name == name));
        // The animator would keep the page in its place.
        gallery.Current!.Get<Animator>()!.Enabled = false;
        return gallery.Current;
    }

    void Frame() => world.Frame(1 / 60d, input, frame);
}
