using System.Diagnostics;
using Vell.Art;

try
{
    switch (args)
    {
        // A picture in place of the folder means that the folder was forgotten.
        case ["--sheet", var content, var output, var file, .. var fighters] when !output.EndsWith(".png"):
            if (!Pack(content, output)) return 1;
            ContactSheet.Write(output, file, names: fighters);
            return 0;
        case [var content, var output] when !content.StartsWith('-'):
            return Pack(content, output) ? 0 : 1;
        default:
            Console.Error.WriteLine("""
                Usage: dotnet run --project tools/art -- content/art artifacts/art
                           pack all drawings that have changed
                       dotnet run --project tools/art -- --sheet content/art artifacts/art PICTURE.png [NAME ...]
                           also draw all animated figures, or the named ones, in several poses
                """);
            return 2;
    }
}
catch (Exception error) when (error is IOException or InvalidDataException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static bool Pack(string content, string output)
{
    (content, output) = (Path.GetFullPath(content), Path.GetFullPath(output));
    // Packed rigs have the same names as their sources and would overwrite them.
    if ($"{output}/".Replace('\\', '/').StartsWith($"{content}/".Replace('\\', '/'))) throw new InvalidDataException($"Can't pack into {output}, which belongs to the drawings: use artifacts/art");
    var watch = Stopwatch.StartNew();
    try
    {
        int packedCount = new ArtBuild(content, output).Run();
        if (packedCount > 0) Console.WriteLine($"Packed the changed art in {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }
    catch (AggregateException errors)
    {
        // MSBuild recognises messages in this format as errors and repeats them at the end of the build.
        foreach (var error in errors.InnerExceptions) Console.Error.WriteLine(error.Message.ReplaceLineEndings(" "));
        return false;
    }
}
