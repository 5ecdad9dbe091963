using System.Diagnostics;

namespace Vell.Framework.Tests.SaveLoad;

/// <summary>
/// A program that tests start and kill. It keeps saving to the folder in its first argument, and prints the number of each complete save. With a
/// second argument ("return", "throw" or the name of a signal), it makes one change and ends in that way.
/// </summary>
static class SavingProgram
{
    static void Main(string[] arguments)
    {
        using var folder = new SaveFolder(arguments[0]);
        var container = folder.Open();
        if (arguments is [_, var ending])
        {
            container.SetValue("number", 1);
            End(ending);
            return;
        }
        // Ends after a minute, because nobody kills this program if the test run is aborted.
        var watch = Stopwatch.StartNew();
        for (int number = container.GetIntValue("number") + 1; watch.Elapsed < TimeSpan.FromMinutes(1); number++)
        {
            using (container.RequestDeferredSave())
            {
                container.SetValue("number", number);
                container.SetValue("filling", CreateFilling(number));
            }
            folder.Complete();
            Console.WriteLine(number);
            folder.Age();
        }
    }

    static void End(string ending)
    {
        if (ending == "return") return;
        if (ending == "throw") throw new InvalidOperationException("The program ends like this on purpose");
        using var kill = Process.Start("sh", ["-c", $"kill -s {ending} {Environment.ProcessId}"]);
        Thread.Sleep(Timeout.Infinite);
    }

    /// <summary>Returns up to 80 kB of data that differ for each save.</summary>
    public static List<long> CreateFilling(int number)
    {
        var random = new Random(number);
        return [.. Enumerable.Range(0, random.Next(10_000)).Select(_ => random.NextInt64())];
    }
}
