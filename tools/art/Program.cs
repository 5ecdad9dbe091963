using System.Diagnostics;
using Vell.Art;

switch (args)
{
    case ["--sheet", var content, var output, var file, .. var fighters]:
        if (!Pack(content, output)) return 1;
        ContactSheet.Write(output, file, names: fighters);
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
        int packedCount = new ArtBuild(Path.GetFullPath(content), Path.GetFullPath(output)).Run();
        if (packedCount > 0) Console.WriteLine($"Art: {packedCount} groups made in {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }
    catch (AggregateException errors)
    {
        // MSBuild recognises messages in this format as errors and repeats them at the end of the build.
        foreach (var error in errors.InnerExceptions) Console.Error.WriteLine(error.Message.ReplaceLineEndings(" "));
        return false;
    }
}
