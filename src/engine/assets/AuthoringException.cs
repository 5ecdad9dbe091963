namespace Vell.Engine;

/// <summary>Thrown for a mistake in authored content. The message names the file, the field and the problem.</summary>
public sealed class AuthoringException(string problem, Exception? cause = null) : Exception(problem, cause)
{
    /// <summary>The file or template; empty until it is known.</summary>
    public string File { get; private set; } = "";

    /// <summary>The path of the field, such as "descriptors[2].chargeAmount". Empty if the problem concerns the whole file.</summary>
    public string Field { get; private set; } = "";

    /// <summary>Null for a mistake in a file: it isn't in the code that has read it. Templates that are built in code have no extension.</summary>
    public override string? StackTrace => Path.HasExtension(File) ? null : base.StackTrace;

    public override string Message => Field.Length > 0 ? $"{File}: {Field}: {base.Message}" : File.Length > 0 ? $"{File}: {base.Message}" : base.Message;

    /// <summary>
    /// Puts a part before the field's path. Each level of the file adds its own while the exception passes through it. Once the file is set,
    /// the path is complete: what follows are the levels of another file that refers to this one.
    /// </summary>
    internal void PrependToField(string part)
    {
        if (File.Length == 0) Field = Join(part, Field);
    }

    internal static string Join(string part, string inner) =>
        part.Length == 0 ? inner : inner.Length == 0 ? part : inner[0] == '[' ? part + inner : $"{part}.{inner}";

    internal void SetFile(string file)
    {
        if (File.Length == 0) File = file;
    }
}
