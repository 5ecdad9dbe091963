using System.Runtime.InteropServices;
using Vell.Engine;

namespace Vell.Play;

/// <summary>Ctrl+C and the end of the player's session close the game like its window does. One that hangs is ended all the same.</summary>
sealed class ClosingSignals : IDisposable
{
    static readonly TimeSpan exitTimeout = TimeSpan.FromSeconds(5);
    static readonly PosixSignal[] all = [PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT, PosixSignal.SIGQUIT];

    readonly ManualResetEventSlim hasEnded = new();
    readonly PosixSignalRegistration[] registrations;

    public ClosingSignals(DesktopHost host) => registrations = Array.ConvertAll(all, signal => PosixSignalRegistration.Create(signal, _ =>
    {
        host.Exit();
        // The process is ended when this returns.
        hasEnded.Wait(exitTimeout);
    }));

    /// <summary>To be called when the game has ended.</summary>
    public void Dispose()
    {
        hasEnded.Set();
        foreach (var registration in registrations) registration.Dispose();
    }
}
