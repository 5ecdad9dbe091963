using System.Text.RegularExpressions;

namespace Vell.App.Debug;

/// <summary>Makes names from the code readable for testers.</summary>
static partial class CodeNames
{
    /// <summary>Inserts spaces between the words of a name: "CopperCanyon" becomes "Copper Canyon".</summary>
    public static string ToSpacedWords(this string name) => WordBoundary().Replace(name, " ");

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex WordBoundary();
}
