using System.Text.RegularExpressions;

namespace Vell.App.Debug;

/// <summary>Names from the code, for testers to read.</summary>
static partial class CodeNames
{
    /// <summary>"CopperCanyon" becomes "Copper Canyon".</summary>
    public static string ToSpacedWords(this string name) => WordBoundary().Replace(name, " ");

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex WordBoundary();
}
