namespace Vell.Framework.Tests.SaveLoad;

/// <summary>A program that saves without end and says which saves are complete, until somebody kills it; or once, and ends.</summary>
static class SavingProgram
{
    static void Main(string[] arguments)
    {
        using var folder = new SaveFolder(arguments[0]);
        var container = folder.Open();
        if (arguments.Contains("once"))
        {
            container.SetValue("number", 1);
            return;
        }
        for (int number = container.GetIntValue("number") + 1; ; number++)
        {
            using (container.RequestDeferredSave())
            {
                container.SetValue("number", number);
                container.SetValue("filling", Filling(number));
            }
            folder.Complete();
            Console.WriteLine(number);
            folder.Age();
        }
    }

    /// <summary>Up to 80 kB that only this save has.</summary>
    public static List<long> Filling(int number)
    {
        var random = new Random(number);
        return [.. Enumerable.Range(0, random.Next(10_000)).Select(_ => random.NextInt64())];
    }
}
