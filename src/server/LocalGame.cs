using Vell.App;
using Vell.Engine;
using Vell.Framework.AssetBundles;

namespace Vell.Server;

/// <summary>The game with a server of its own in the same process. Both have one clock and end together.</summary>
public static class LocalGame
{
    // Who can read its database can read the game's own files beside it: a moment's patience at each start would protect nothing.
    const int HashRounds = 50_000;

    // Nobody reads what this game reports: 1 MB is enough for the log and the one before it.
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
            SetsDamagedAside = true,
            HasStore = true,
        };
        if (Device.CurrentRegion is { Length: 2 } country) options.CountryCode = country;
        var server = new LocalServer(options, clock);
        var game = new VellGame(dataFolder, seed, clock, server.Address);
        // The last one ends first.
        game.Connect(device);
        game.Connect(server);
        return game;
    }
}
