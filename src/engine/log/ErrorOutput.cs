namespace Vell.Engine;

/// <summary>
/// The program's error output. Write errors are ignored, for example when it is redirected to a full disk, because they must not end the
/// program.
/// </summary>
public static class ErrorOutput
{
    public static void Write(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException) { }
    }
}
