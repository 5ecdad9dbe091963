using Vell.App;
using Vell.Engine;
using Vell.Framework.AssetBundles;

namespace Vell.Server;

/// <summary>The game with a server of its own in the same process. Both have one clock and end together.</summary>
public static class LocalGame
{
    // Fewer rounds than on a public server: anybody who can read this database can also read the game's own files beside it. Slower hashes would
    // delay each start without protecting anything.
    const int HashRounds = 50_000;

    // In bytes. Nobody reads this game's analytics, so the current and the previous log may take up only 1 MB together.
    const int LongestAnalytics = 500_000;

    /// <inheritdoc cref="VellGame(string?, int?, TimeProvider?, Vell.Game.Online.ServerAddress?)"/>
    public static VellGame Start(string? dataFolder = null, int? seed = null, TimeProvider? clock = null)
    {
        clock ??= new ManualClock();
        var device = new Device(dataFolder == null ? null : Path.Combine(dataFolder, "server"));
        var options = new ServerOptions
        {
            DataFolder = device.DataFolder,
            HashRounds = HashRounds,
            LongestAnalytics = LongestAnalytics,
            ForDevelopers = !new ReleaseBuildService().IsReleaseBuild,
            // A damaged database is replaced by its copy or else by a new one, so that the game can still start.
            SetsDamagedAside = true,
            HasStore = true,
        };
        if (Device.CurrentRegion is { Length: 2 } country) options.CountryCode = country;
        var server = new LocalServer(options, clock);
        var game = new VellGame(dataFolder, seed, clock, server.Address);
        // Connections are closed in reverse order, so the server ends first.
        game.Connect(device);
        game.Connect(server);
        return game;
    }
}
