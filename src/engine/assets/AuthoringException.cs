namespace Vell.Engine;

/// <summary>Thrown for a mistake in authored content. The message names the file, the field and the problem.</summary>
public sealed class AuthoringException(string problem, Exception? cause = null) : Exception(problem, cause)
{
    /// <summary>The file or template; empty until it is known.</summary>
    public string File { get; private set; } = "";

    /// <summary>The path of the field, such as "descriptors[2].chargeAmount". Empty if the problem concerns the whole file.</summary>
    public string Field { get; private set; } = "";

    public override string Message => Field.Length > 0 ? $"{File}: {Field}: {base.Message}" : File.Length > 0 ? $"{File}: {base.Message}" : base.Message;

    /// <summary>Adds a step to the field's path. Called from the innermost level outwards.</summary>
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
