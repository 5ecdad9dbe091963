using BenchmarkDotNet.Running;
using Vell.App;
using Vell.Benchmarks;

// These measurements need their own window or server, so BenchmarkDotNet can't run them. Above each are its arguments.

// drawing
if (args is ["drawing"])
{
    using var comparison = new SpriteDrawing();
    comparison.Run();
    return;
}

// battle [SECONDS [SEED]] [undrawn]
if (args is ["battle", .. var battleOptions])
{
    bool isDrawn = !battleOptions.Contains("undrawn");
    int[] numbers = [.. battleOptions.Where(static option => option != "undrawn").Select(int.Parse)];
    using var battle = new BattleFrames(seconds: numbers.Length > 0 ? numbers[0] : 60, seed: numbers.Length > 1 ? numbers[1] : 1, isDrawn);
    battle.Run();
    return;
}

// selection, or menu
if (args is ["selection" or "menu"])
{
    using MenuFrameBenchmark benchmark = args[0] == "menu" ? new MenuFrames() : new SelectionFrames();
    benchmark.Run();
    return;
}

// server [PLAYERS [SECONDS]]
if (args is ["server", .. var serverOptions])
{
    new ServerSpeed(players: serverOptions.Length > 0 ? int.Parse(serverOptions[0]) : 2000, seconds: serverOptions.Length > 1 ? int.Parse(serverOptions[1]) : 60).Run();
    return;
}

// start [menu] [DATA_FOLDER]
if (args is ["start", .. var startOptions])
{
    bool toMenu = startOptions is ["menu", ..];
    StartTimes.Run(toMenu ? MenuScene.Name : BattleScene.Name, dataFolder: startOptions.Skip(toMenu ? 1 : 0).FirstOrDefault());
    return;
}

// Anything else is for BenchmarkDotNet, such as --filter '*Container*'.
BenchmarkSwitcher.FromAssembly(typeof(SpriteDrawing).Assembly).Run(args);
