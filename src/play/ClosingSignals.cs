using System.Runtime.InteropServices;
using Vell.Engine;

namespace Vell.Play;

/// <summary>
/// Closes the game on Ctrl+C and when the user logs out, just like closing its window. If the game hangs, it is terminated after five seconds.
/// </summary>
sealed class ClosingSignals : IDisposable
{
    static readonly TimeSpan exitTimeout = TimeSpan.FromSeconds(5);
    static readonly PosixSignal[] closingSignals = [PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT, PosixSignal.SIGQUIT];

    readonly ManualResetEventSlim hasEnded = new();
    readonly PosixSignalRegistration[] registrations;

    public ClosingSignals(DesktopHost host) => registrations = Array.ConvertAll(closingSignals, signal => PosixSignalRegistration.Create(signal, _ =>
    {
        host.Exit();
        // The process is terminated when this handler returns.
        hasEnded.Wait(exitTimeout);
    }));

    /// <summary>Must be called when the game has ended.</summary>
    public void Dispose()
    {
        hasEnded.Set();
        foreach (var registration in registrations) registration.Dispose();
    }
}
