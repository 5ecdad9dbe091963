using BenchmarkDotNet.Attributes;
using Vell.Engine;

namespace Vell.Benchmarks;

/// <summary>Measures a screen full of text: 2,000 letters in forty labels, half of them with outlines. Goal: well below 1 ms per frame.</summary>
[MemoryDiagnoser]
public class TextBenchmarks
{
    readonly DrawList list = new();
    readonly TextLayout[] labels = new TextLayout[40];
    int changeCount;

    [GlobalSetup]
    public void Setup()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Vell.slnx"))) folder = folder.Parent!;
        var typography = new Typography(Path.Combine(folder.FullName, "content", "fonts"));
        for (int i = 0; i < labels.Length; i++)
            labels[i] = new(typography) { Style = i % 2 == 0 ? TextStyle.Default : TextStyle.Display(46), Box = new(0, i * 50, 500, 100), Wrap = true };
        // Warms up: the first frames allocate memory and rasterise the letters of both texts.
        Change();
        Unchanged();
        Change();
    }

    [Benchmark]
    public void Unchanged() => Draw(x: 0, Color.White);

    [Benchmark]
    public void MovingAndFading() => Draw(++changeCount % 100 + .5f, Color.White.WithAlpha(.5f));

    [Benchmark]
    public void Change()
    {
        changeCount++;
        foreach (var label in labels) label.Text = changeCount % 2 == 0 ? EvenText : OddText;
        Draw(x: 0, Color.White);
    }

    const string EvenText = "Slows the <color=green>enemy's</color> charging for 6 s, then strikes twice.";
    const string OddText = "Strikes the <color=green>enemy</color> twice, then slows its charging for 6 s";

    void Draw(float x, Color tint)
    {
        list.Clear();
        var world = Microsoft.Xna.Framework.Matrix.CreateTranslation(x, 0, 0);
        foreach (var label in labels) label.Draw(list, world, tint, new PixelGrid(Scale: .5f));
    }
}
