using BenchmarkDotNet.Running;
using Vell.Benchmarks;

// These need a window and compare two ways in one run, so they are no benchmarks of the usual kind.
if (args is ["drawing"])
{
    using var comparison = new SpriteDrawing();
    comparison.Run();
    return;
}
if (args is ["battle", .. var numbers])
{
    using var battle = new BattleFrames(numbers.Length > 0 ? int.Parse(numbers[0]) : 60, numbers.Length > 1 ? int.Parse(numbers[1]) : 1);
    battle.Run();
    return;
}
BenchmarkSwitcher.FromAssembly(typeof(SpriteDrawing).Assembly).Run(args);
