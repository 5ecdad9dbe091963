using BenchmarkDotNet.Running;
using Vell.Benchmarks;

// Needs a window and compares two ways in one run, so it is no benchmark of the usual kind.
if (args is ["drawing"])
{
    using var comparison = new SpriteDrawing();
    comparison.Run();
    return;
}
BenchmarkSwitcher.FromAssembly(typeof(SpriteDrawing).Assembly).Run(args);
