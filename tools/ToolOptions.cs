namespace Vell.Tools;

/// <summary>The options from the command line of a tool, such as "--seed 5 --lose". If one is unknown or invalid, the program prints why and ends.</summary>
sealed class ToolOptions
{
    readonly string help;
    readonly Dictionary<string, string> values = [];

    /// <param name="help">Describes the options. Printed for --help, and below every error.</param>
    /// <param name="names">The options that are followed by a value.</param>
    /// <param name="switches">The options that have no value.</param>
    public ToolOptions(string[] arguments, string help, string[] names, params string[] switches)
    {
        this.help = help;
        if (arguments.Contains("--help") || arguments.Contains("-h"))
        {
            Console.WriteLine(help);
            Environment.Exit(0);
        }
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i], value = "";
            if (!names.Contains(name) && !switches.Contains(name)) throw Fail($"{(name.StartsWith('-') ? "Unknown option" : "Unexpected argument")} '{name}'");
            if (names.Contains(name)) value = i + 1 < arguments.Length && !arguments[i + 1].StartsWith("--") ? arguments[++i] : throw Fail($"{name} needs a value");
            if (!values.TryAdd(name, value)) throw Fail($"{name} appears twice");
        }
    }

    public bool Has(string name) => values.ContainsKey(name);

    /// <summary>Returns the value of an option. Null if it isn't there.</summary>
    public string? Find(string name) => values.GetValueOrDefault(name);

    public int GetNumber(string name, int defaultValue, int least = 1, int most = int.MaxValue)
    {
        if (Find(name) is not { } value) return defaultValue;
        if (!int.TryParse(value, out int number)) throw Fail($"{name} must be a whole number, not '{value}'");
        return number >= least && number <= most ? number : throw Fail($"{name} must be {(most < int.MaxValue ? $"between {least} and {most}" : $"at least {least}")}, not {number}");
    }

    /// <summary>Prints an error and ends the program. Never returns; the return type allows callers to write "throw", so that the compiler knows it, too.</summary>
    public Exception Fail(string error)
    {
        Console.Error.WriteLine($"{error}\n\n{help}");
        Environment.Exit(2);
        return new FormatException(error);
    }
}
