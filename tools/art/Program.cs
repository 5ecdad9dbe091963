using System.Diagnostics;
using Vell.Art;

switch (args)
{
    case ["--sheet", var content, var output, var file, .. var fighters]:
        if (!Pack(content, output)) return 1;
        ContactSheet.Write(output, file, fighters);
        return 0;
    case [var content, var output]:
        return Pack(content, output) ? 0 : 1;
    default:
        Console.Error.WriteLine("usage: Vell.Art CONTENT_FOLDER PACKED_FOLDER\n       Vell.Art --sheet CONTENT_FOLDER PACKED_FOLDER PICTURE [FIGHTER...]");
        return 2;
}

static bool Pack(string content, string output)
{
    var watch = Stopwatch.StartNew();
    try
    {
        int made = new ArtBuild(Path.GetFullPath(content), Path.GetFullPath(output)).Run();
        if (made > 0) Console.WriteLine($"Art: {made} groups made in {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }
    catch (AggregateException slips)
    {
        // In the form that builds pick out and repeat.
        foreach (var slip in slips.InnerExceptions) Console.Error.WriteLine(slip.Message.ReplaceLineEndings(" "));
        return false;
    }
}
