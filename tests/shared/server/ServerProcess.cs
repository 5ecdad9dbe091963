using System.Diagnostics;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Server.Testing;

/// <summary>The server as a program of its own, which can be killed.</summary>
public sealed class ServerProcess : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    /// <param name="hashRounds">Few, unless it matters how hard it is to let somebody in.</param>
    public ServerProcess(string folder, int hashRounds = 1)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Vell.Server");
        // This process's list of libraries: more of ours lie here than the server knows.
        string libraries = ((string)AppContext.GetData("APP_CONTEXT_DEPS_FILES")!).Split(';')[0];
        Process = Process.Start(new ProcessStartInfo(
            "dotnet", ["exec", "--depsfile", libraries, "--runtimeconfig", program + ".runtimeconfig.json", program + ".dll", "--DataFolder", folder, "--Address", "http://127.0.0.1:0",
                "--HashRounds", $"{hashRounds}", "--ForDevelopers", "true"])
        {
            RedirectStandardOutput = true,
        })!;
        var address = Task.Run(ReadAddress);
        if (!address.Wait(timeout)) Dispose();
        Address = new(address.Result, MessageEncrypterDecrypter.DefaultKeyBase);
    }

    public Process Process { get; }
    public ServerAddress Address { get; }

    /// <summary>Without a chance to end anything well.</summary>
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
            // The rest is of no interest, but the program must be able to say it.
            _ = Process.StandardOutput.ReadToEndAsync();
            return new(line[(line.IndexOf(announcement, StringComparison.Ordinal) + announcement.Length)..]);
        }
        throw new InvalidOperationException("The server did not start");
    }
}
