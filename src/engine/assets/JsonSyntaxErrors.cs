using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vell.Engine;

/// <summary>Describes syntax errors in JSON files to those who write them.</summary>
public static class JsonSyntaxErrors
{
    /// <summary>Returns the parser's message with the line and column as editors count them, and without its advice for programmers.</summary>
    /// <param name="text">The file, to recognise usual mistakes. May be left out.</param>
    public static string Describe(JsonException error, string text = "")
    {
        string message = error.Message.Split(". LineNumber:")[0].Split(". Path:")[0]
            .Replace(" which is not supported in this mode. Change the reader options", "").Replace(", when isFinalBlock is true", "");
        string line = text.Split('\n').ElementAtOrDefault((int)(error.LineNumber ?? 0)) ?? "";
        string advice = Regex.IsMatch(line, @":\s*-?\d+,\d") ? ". Decimals are written with a point, such as 0.25" : "";
        return $"line {error.LineNumber + 1}, column {error.BytePositionInLine + 1}: {message}{advice}";
    }
}
