using System.Diagnostics;

namespace Vell.Framework.Tests.SaveLoad;

public class KilledProgramTests
{
    /// <summary>VELL_SAVE_KILLS sets the number of kills. The program continues in the same folder, with the files that the last kill left behind.</summary>
    [Fact]
    public async Task A_program_killed_at_any_moment_keeps_its_last_complete_save()
    {
        int killCount = int.Parse(Environment.GetEnvironmentVariable("VELL_SAVE_KILLS") ?? "16");
        const int FolderCount = 4;
        await Task.WhenAll(Enumerable.Range(0, FolderCount).Select(seed => Task.Run(() => KillRepeatedly(killCount / FolderCount, seed))));
    }

    /// <param name="ending">"return", "throw" or the name of a signal that ends the program.</param>
    [Theory]
    [InlineData("return")]
    [InlineData("throw")]
    [InlineData("TERM")] // not HUP and INT: they are ignored if a shell started the tests in the background
    public void A_program_saves_its_last_change_before_it_ends(string ending)
    {
        if (OperatingSystem.IsWindows() && ending is not ("return" or "throw")) return;
        using var folder = new SaveFolder();
        using var program = Start(folder.FolderPath, ending);
        if (!program.WaitForExit(TimeSpan.FromSeconds(60))) program.Kill();

        // The program's only change sets the number to 1.
        Assert.Equal(1, folder.Load());
    }

    static void KillRepeatedly(int killCount, int seed)
    {
        using var folder = new SaveFolder();
        var random = new Random(seed);
        int lastCompleteSave = 0;
        for (int i = 0; i < killCount; i++)
        {
            var delay = TimeSpan.FromMilliseconds(20 * random.NextDouble());
            lastCompleteSave = Math.Max(lastCompleteSave, RunAndKill(folder.FolderPath, delay));

            // One more save may have been completed, but not reported any more.
            var container = folder.Open();
            int number = container.GetIntValue("number");
            Assert.InRange(number, lastCompleteSave, lastCompleteSave + 1);
            Assert.Equal(SavingProgram.CreateFilling(number), container.GetLongListValue("filling")!);
            Assert.Empty(folder.DamagedFiles);
            lastCompleteSave = number;
        }
    }

    /// <summary>Kills the program after the given time and returns the number of the last save that it reported as complete.</summary>
    static int RunAndKill(string folder, TimeSpan delay)
    {
        using var program = Start(folder);
        string output = program.StandardOutput.ReadLine() + "\n";
        Thread.Sleep(delay);
        program.Kill();
        output += program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        // The last line may be incomplete.
        return int.Parse(output[..output.LastIndexOf('\n')].Split('\n')[^1]);
    }

    static Process Start(params string[] arguments) =>
        Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(SavingProgram).Assembly.Location, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
