using System.Diagnostics;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Server.Testing;

/// <summary>The server as a separate process, which can be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    /// <param name="hashRounds">How often secrets are hashed. Only once by default, so that sessions start fast.</param>
    public ServerProcess(string folder, int hashRounds = 1)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Vell.Server");
        // Uses this process's list of dependencies, because the folder contains more of our libraries than the server's own list.
        string libraries = ((string)AppContext.GetData("APP_CONTEXT_DEPS_FILES")!).Split(';')[0];
        Process = Process.Start(new ProcessStartInfo(
            "dotnet", ["exec", "--depsfile", libraries, "--runtimeconfig", program + ".runtimeconfig.json", program + ".dll", "--DataFolder", folder, "--Address", "http://127.0.0.1:0",
                "--HashRounds", $"{hashRounds}", "--ForDevelopers", "true"])
        {
            RedirectStandardOutput = true,
        })!;
        var address = Task.Run(ReadAddress);
        // Killing a process that doesn't start in time ends its output, so that reading the address fails instead of waiting forever.
        if (!address.Wait(timeout)) Dispose();
        Address = new(address.Result, MessageEncrypterDecrypter.DefaultKeyBase);
    }

    public Process Process { get; }
    public ServerAddress Address { get; }

    /// <summary>Kills the process without giving it a chance to shut down properly.</summary>
    public void Dispose()
    {
        Process.Kill();
        Process.WaitForExit(timeout);
        Process.Dispose();
    }

    Uri ReadAddress()
    {
        const string announcement = "listening on: ";
        while (Process.StandardOutput.ReadLine() is { } line)
        {
            if (!line.Contains(announcement)) continue;
            // Keeps reading the output, otherwise the server would block as soon as the pipe is full.
            _ = Process.StandardOutput.ReadToEndAsync();
            return new(line[(line.IndexOf(announcement, StringComparison.Ordinal) + announcement.Length)..]);
        }
        throw new InvalidOperationException("The server did not start");
    }
}
