namespace Vell.Engine;

/// <summary>A slip in authored content. The message names the file, the field and what is wrong with it.</summary>
public sealed class AuthoringException(string problem, Exception? cause = null) : Exception(problem, cause)
{
    /// <summary>The file or template, once known.</summary>
    public string File { get; private set; } = "";

    /// <summary>Like "descriptors[2].chargeAmount"; empty when the file as a whole is meant.</summary>
    public string Field { get; private set; } = "";

    public override string Message => Field.Length > 0 ? $"{File}: {Field}: {base.Message}" : File.Length > 0 ? $"{File}: {base.Message}" : base.Message;

    /// <summary>Called from the inside outwards, each level adding its own name.</summary>
    internal void PrependStep(string step)
    {
        if (File.Length == 0) Field = Join(step, Field);
    }

    internal static string Join(string step, string inner) =>
        step.Length == 0 ? inner : inner.Length == 0 ? step : inner[0] == '[' ? step + inner : $"{step}.{inner}";

    internal void InFile(string file)
    {
        if (File.Length == 0) File = file;
    }
}
