using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace Vell.Art;

/// <summary>Finds mistakes in drawings and JSON files that would otherwise be reported without the file, or not at all.</summary>
static class SourceCheck
{
    /// <exception cref="InvalidDataException">The message names the file and the mistake.</exception>
    public static void Check(string file)
    {
        string text = File.ReadAllText(file);
        try
        {
            if (file.EndsWith(".json")) JsonDocument.Parse(text).Dispose();
            else
            {
                XDocument.Parse(text);
                Drawing.SizeOf(text);
            }
        }
        catch (Exception error) when (error is XmlException or InvalidDataException)
        {
            throw new InvalidDataException($"{Path.GetFileName(file)}: {error.Message}", error);
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{Path.GetFileName(file)}: {JsonSyntaxErrors.Describe(error, text)}", error);
        }
    }

    /// <summary>Checks a file with settings for the drawings in its folder. Null if there is no mistake.</summary>
    public static string? FindMistakeInSettings(string file)
    {
        string text = File.ReadAllText(file);
        try
        {
            switch (Path.GetFileName(file))
            {
                case ArtGroup.InsetsFile:
                    foreach (var (name, insets) in JsonSerializer.Deserialize<Dictionary<string, float[]>>(text)!)
                        if (insets is not [_, _, _, _]) return $"'{name}' must have four numbers: left, top, right, bottom";
                    break;
                case ArtGroup.DetailFile: JsonSerializer.Deserialize<Dictionary<string, float>>(text); break;
                case ArtGroup.NamedPartsFile: JsonSerializer.Deserialize<List<string>>(text); break;
            }
            return null;
        }
        catch (JsonException error)
        {
            // Syntax errors have an inner exception of the same kind. The others name .NET types, which artists don't know.
            return error.InnerException is JsonException syntaxError ? JsonSyntaxErrors.Describe(syntaxError, text)
                : $"line {error.LineNumber + 1}: wrong type of value, see content/art/README.md";
        }
    }
}
