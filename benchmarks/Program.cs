using BenchmarkDotNet.Running;
using Vell.App;
using Vell.Benchmarks;

// These measurements need their own window or server, so BenchmarkDotNet can't run them.
if (args is ["drawing"])
{
    using var comparison = new SpriteDrawing();
    comparison.Run();
    return;
}
if (args is ["battle", .. var options])
{
    bool isDrawn = !options.Contains("undrawn");
    int[] numbers = [.. options.Where(static option => option != "undrawn").Select(int.Parse)];
    using var battle = new BattleFrames(numbers.Length > 0 ? numbers[0] : 60, numbers.Length > 1 ? numbers[1] : 1, isDrawn);
    battle.Run();
    return;
}
if (args is ["selection" or "menu"])
{
    using MenuFrameBenchmark visit = args[0] == "menu" ? new MenuFrames() : new SelectionFrames();
    visit.Run();
    return;
}
if (args is ["server", .. var sizes])
{
    new ServerSpeed(players: sizes.Length > 0 ? int.Parse(sizes[0]) : 2000, seconds: sizes.Length > 1 ? int.Parse(sizes[1]) : 60).Run();
    return;
}
if (args is ["start", .. var start])
{
    bool toMenu = start is ["menu", ..];
    StartTimes.Run(toMenu ? MenuScene.Name : BattleScene.Name, start.Skip(toMenu ? 1 : 0).FirstOrDefault());
    return;
}
BenchmarkSwitcher.FromAssembly(typeof(SpriteDrawing).Assembly).Run(args);
