using System.Diagnostics;
using Vell.Art;

switch (args)
{
    case ["--sheet", var art, var file, .. var fighters]:
        ContactSheet.Write(art, file, fighters);
        return 0;
    case [var content, var output]:
        var watch = Stopwatch.StartNew();
        int made = new ArtBuild(Path.GetFullPath(content), Path.GetFullPath(output)).Run();
        if (made > 0) Console.WriteLine($"Art: {made} groups made in {watch.Elapsed.TotalSeconds:0.0} s");
        return 0;
    default:
        Console.Error.WriteLine("usage: Vell.Art CONTENT_FOLDER PACKED_FOLDER\n       Vell.Art --sheet PACKED_FOLDER PICTURE [FIGHTER...]");
        return 2;
}
