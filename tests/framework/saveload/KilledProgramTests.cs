using System.Diagnostics;

namespace Vell.Framework.Tests.SaveLoad;

public class KilledProgramTests
{
    /// <summary>VELL_SAVE_KILLS sets how often; the folder stays the same, so that what one kill leaves behind meets the next.</summary>
    [Fact]
    public async Task A_program_killed_at_any_moment_leaves_its_last_complete_save()
    {
        int kills = int.Parse(Environment.GetEnvironmentVariable("VELL_SAVE_KILLS") ?? "16");
        const int Folders = 4;
        await Task.WhenAll(Enumerable.Range(0, Folders).Select(seed => Task.Run(() => KillAgainAndAgain(kills / Folders, seed))));
    }

    [Theory]
    [InlineData("return")]
    [InlineData("throw")]
    [InlineData("TERM")] // HUP and INT reach nobody where a shell started the tests in the background
    public void A_program_that_ends_writes_its_last_change_first(string ending)
    {
        if (OperatingSystem.IsWindows() && ending is not ("return" or "throw")) return;
        using var folder = new SaveFolder();
        using var program = Start(folder.FolderPath, ending);
        if (!program.WaitForExit(TimeSpan.FromSeconds(60))) program.Kill();

        Assert.Equal(1, folder.Load());
    }

    static void KillAgainAndAgain(int kills, int seed)
    {
        using var folder = new SaveFolder();
        var random = new Random(seed);
        int complete = 0;
        for (int i = 0; i < kills; i++)
        {
            complete = Math.Max(complete, RunAndKill(folder.FolderPath, TimeSpan.FromMilliseconds(20 * random.NextDouble())));

            var container = folder.Open();
            int number = container.GetIntValue("number");
            Assert.InRange(number, complete, complete + 1);
            Assert.Equal(SavingProgram.Filling(number), container.GetLongListValue("filling")!);
            Assert.Empty(folder.DamagedFiles);
            complete = number;
        }
    }

    /// <summary>Lets the program save for a moment and answers the last save that it called complete.</summary>
    static int RunAndKill(string folder, TimeSpan moment)
    {
        using var program = Start(folder);
        string output = program.StandardOutput.ReadLine() + "\n";
        Thread.Sleep(moment);
        program.Kill();
        output += program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return int.Parse(output[..output.LastIndexOf('\n')].Split('\n')[^1]);
    }

    static Process Start(params string[] arguments) =>
        Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(SavingProgram).Assembly.Location, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
