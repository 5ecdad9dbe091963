using System.Diagnostics;
using Vell.Art;

switch (args)
{
    case ["--sheet", var content, var output, var file, .. var fighters]:
        Pack(content, output);
        ContactSheet.Write(output, file, fighters);
        return 0;
    case [var content, var output]:
        Pack(content, output);
        return 0;
    default:
        Console.Error.WriteLine("usage: Vell.Art CONTENT_FOLDER PACKED_FOLDER\n       Vell.Art --sheet CONTENT_FOLDER PACKED_FOLDER PICTURE [FIGHTER...]");
        return 2;
}

static void Pack(string content, string output)
{
    var watch = Stopwatch.StartNew();
    int made = new ArtBuild(Path.GetFullPath(content), Path.GetFullPath(output)).Run();
    if (made > 0) Console.WriteLine($"Art: {made} groups made in {watch.Elapsed.TotalSeconds:0.0} s");
}
