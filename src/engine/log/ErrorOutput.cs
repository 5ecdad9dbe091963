namespace Vell.Engine;

/// <summary>What a program says beside its window. That nobody can hear it, as with a full disk behind it, is no reason to end.</summary>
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
