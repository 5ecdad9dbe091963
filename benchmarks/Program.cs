using BenchmarkDotNet.Running;
using Vell.App;
using Vell.Benchmarks;

if (args is ["drawing" or "battle" or "selection" or "menu" or "start", ..] && !args.Contains("undrawn") && OperatingSystem.IsLinux()
    && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
    Console.Error.WriteLine("There is no display here, so the times for drawing will be wrong. Put this before the command: xvfb-run -a -s \"-screen 0 1200x2300x24\"");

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
    if (ReadNumbers(battleOptions.Where(static option => option != "undrawn"), defaults: [60, 1]) is not [var battleSeconds, var seed]) return;
    using var battle = new BattleFrames(battleSeconds, seed, isDrawn);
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
    if (ReadNumbers(serverOptions, defaults: [2000, 60]) is not [var players, var serverSeconds]) return;
    new ServerSpeed(players, serverSeconds).Run();
    return;
}

// start [menu] [DATA_FOLDER]
if (args is ["start", .. var startOptions])
{
    bool toMenu = startOptions is ["menu", ..];
    StartTimes.Run(toMenu ? MenuScene.Name : BattleScene.Name, dataFolder: startOptions.Skip(toMenu ? 1 : 0).FirstOrDefault());
    return;
}

// Anything else is for BenchmarkDotNet, such as --filter '*Container*'. It would ignore a name without an option.
if (args is [[not ('-' or '@'), ..] name, ..]) Refuse(name);
else BenchmarkSwitcher.FromAssembly(typeof(SpriteDrawing).Assembly).Run(args);

// Returns the given numbers, followed by the defaults of those that are missing. Null if an argument isn't a number or is one too many.
static int[]? ReadNumbers(IEnumerable<string> texts, int[] defaults)
{
    int count = 0;
    foreach (string text in texts)
    {
        if (count < defaults.Length && int.TryParse(text, out defaults[count++])) continue;
        Refuse(text);
        return null;
    }
    return defaults;
}

static void Refuse(string argument)
{
    Console.Error.WriteLine($"Unexpected argument '{argument}'. benchmarks/README.md lists all benchmarks with their arguments");
    Environment.ExitCode = 2;
}
