using Vell.App;
using Vell.Server;

namespace Vell.Balance;

/// <summary>Starts the real game, which prints only its errors: the warnings of hundreds of starts would bury the tables.</summary>
static class QuietGame
{
    /// <inheritdoc cref="LocalGame.Start"/>
    public static VellGame Start(string? dataFolder = null, int? seed = null, TimeProvider? clock = null)
    {
        var game = LocalGame.Start(dataFolder, seed, clock);
        // Logging is on, but only for messages that are at least as severe as a failed assertion.
        Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
        Snitch.SetLoggingLevel(LogType.Assert);
        return game;
    }
}
