using System.Collections.Concurrent;
using System.Diagnostics;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Server;
using Vell.Server.Rules;
using Vell.Server.Testing;

namespace Vell.Benchmarks;

/// <summary>
/// Goals: a change to the profile takes less than 5 ms (median), the start of a session with 200 aliens less than 50 ms without hashing the secret.
/// 200 simultaneous logins delay a change to the profile by less than a second. Within the game's process, the server takes at most 60 MB.
/// In a process of its own, it serves 2,000 players who each change something every 10 seconds.
/// </summary>
sealed class ServerSpeed(int players, int seconds)
{
    const int AlienCount = 200, Repetitions = 300, ChangeEverySeconds = 10;

    /// <summary>A change of the profile as the game sends it after a battle. The test player replaces ' by ".</summary>
    const string BattleWin = """
        {'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':25}],'alienXPs':[{'instanceID':'0','deltaXP':12}],
        'mapEncounterResults':[{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'WIN','expiry':'NOEXPIRY'}]}
        """;

    public void Run()
    {
        MeasureWithinGame();
        string folder = Directory.CreateTempSubdirectory("vell-server-").FullName;
        try
        {
            using var server = new ServerProcess(folder);
            MeasureOnePlayer(server);
            MeasureManyPlayers(server).Wait();
            // The first server hashes secrets only once, this one as often as a public server.
            using var hashingServer = new ServerProcess(Path.Combine(folder, "hashing"), new ServerOptions().HashRounds);
            MeasureLogins(hashingServer).Wait();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static void MeasureWithinGame()
    {
        // Loads content and uses HTTP before the measurement, because the game does so anyway. Nothing listens at the address.
        using (var world = new World()) _ = new GameRules(world);
        using (var client = new HttpClient()) client.GetAsync("http://127.0.0.1:1").ContinueWith(static _ => { }).Wait();
        long before = GetMemory();
        long start = Stopwatch.GetTimestamp();
        using var server = new TestServer();
        var player = new TestPlayer(server.Address);
        player.Start();
        player.Modify("{}");
        Console.WriteLine($"Server within the game: first change of a profile after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms, {(GetMemory() - before) >> 20} MB more");

        static long GetMemory()
        {
            GC.Collect();
            using var process = Process.GetCurrentProcess();
            return process.WorkingSet64;
        }
    }

    static void MeasureOnePlayer(ServerProcess server)
    {
        var player = new TestPlayer(server.Address);
        player.Start();
        GiveAliens(player, AlienCount);
        var (changes, starts) = (new List<double>(), new List<double>());
        for (int i = 0; i < Repetitions; i++) changes.Add(Time(() => player.Modify(BattleWin)));
        for (int i = 0; i < Repetitions; i++) starts.Add(Time(() => player.Start()));
        Console.WriteLine($"A change of a profile: {Describe(changes)}");
        Console.WriteLine($"Starting a session with {AlienCount} aliens: {Describe(starts)}");
    }

    async Task MeasureManyPlayers(ServerProcess server)
    {
        var testPlayers = new TestPlayer[players];
        Parallel.For(0, players, new ParallelOptions { MaxDegreeOfParallelism = 16 }, i =>
        {
            testPlayers[i] = new(server.Address);
            testPlayers[i].Start();
            GiveAliens(testPlayers[i], alienCount: 20);
        });
        var times = new ConcurrentBag<double>();
        int refusals = 0;
        var processorTimeBefore = server.Process.TotalProcessorTime;
        long start = Stopwatch.GetTimestamp();
        await Task.WhenAll(testPlayers.Select(Play));
        server.Process.Refresh();
        double processorUse = (server.Process.TotalProcessorTime - processorTimeBefore) / Stopwatch.GetElapsedTime(start);
        Console.WriteLine($"{players} players, {seconds} s: {times.Count} changes, {refusals} refused; {Describe([.. times])}; "
            + $"{processorUse:0%} of a processor, {server.Process.WorkingSet64 >> 20} MB");

        async Task Play(TestPlayer player)
        {
            // Spreads the players' changes evenly over time.
            await Task.Delay(Random.Shared.Next(1000 * ChangeEverySeconds));
            while (Stopwatch.GetElapsedTime(start).TotalSeconds < seconds)
            {
                long sendTime = Stopwatch.GetTimestamp();
                if ((await player.ModifyAsync(BattleWin)).Status != (int)SystemStatusCode.Success) Interlocked.Increment(ref refusals);
                times.Add(Stopwatch.GetElapsedTime(sendTime).TotalMilliseconds);
                await Task.Delay(1000 * ChangeEverySeconds);
            }
        }
    }

    /// <summary>Measures a player's changes while many other devices log in to the same account, whose secret takes long to check.</summary>
    static async Task MeasureLogins(ServerProcess server)
    {
        const int Logins = 200;
        var player = new TestPlayer(server.Address);
        player.Start();
        // The server keeps a session that has changed something. Otherwise, the many new sessions would end it.
        await player.ModifyAsync("{}");
        var logins = Enumerable.Range(0, Logins).Select(_ => Task.Factory.StartNew(
            () => new TestPlayer(server.Address) { Id = player.Id, Secret = player.Secret }.Start(), TaskCreationOptions.LongRunning)).ToList();
        long start = Stopwatch.GetTimestamp();
        var changes = new List<double>();
        while (logins.Exists(static login => !login.IsCompleted))
        {
            long sendTime = Stopwatch.GetTimestamp();
            await player.ModifyAsync("{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':25}]}");
            changes.Add(Stopwatch.GetElapsedTime(sendTime).TotalMilliseconds);
            await Task.Delay(20);
        }
        Console.WriteLine($"{Logins} logins at once took {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s. A change of a profile meanwhile: {Describe(changes)}");
    }

    static void GiveAliens(TestPlayer player, int alienCount)
    {
        var addedAliens = Enumerable.Range(0, alienCount).Select(i => $"{{'baseID':'rhamok','archetypeID':'0','instanceID':'{i}','tier':1,'level':1}}");
        player.Modify($"{{'addedAliens':[{string.Join(',', addedAliens)}]}}");
    }

    static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static string Describe(List<double> times)
    {
        if (times.Count == 0) return "none, because the time was too short";
        times.Sort();
        return $"median {times[times.Count / 2]:0.0} ms, 99% within {times[times.Count * 99 / 100]:0.0} ms, slowest {times[^1]:0.0} ms";
    }
}
