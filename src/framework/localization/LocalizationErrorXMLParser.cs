using System.Xml.Linq;

namespace Vell.Framework.Localization;

// Not used by the game: all types in this file.

/// <summary>The texts of an error alert.</summary>
public readonly record struct LocalizedAlertData(string title, string message, string cancelMessage);

public interface ILocalizationErrorXMLParser
{
    /// <param name="errorID">The error itself. Its class determines the texts.</param>
    LocalizedAlertData GetErrorAlertData(Exception errorID);
}

/// <summary>Provides alert texts by the full name of the exception's class, in lower case. Missing texts are taken from "generic".</summary>
public sealed class LocalizationErrorXMLParser : ILocalizationErrorXMLParser
{
    const string Generic = "generic";

    public LocalizationErrorXMLParser(IEnumerable<ILocalizationXMLDocProvider> providers)
    {
        foreach (var document in providers.SelectMany(provider => provider.Documents))
        {
            foreach (var error in document.Root!.Elements("Error").Elements()) Consume(error);
            // If a later document has generic texts, they replace these.
            AddMissingGeneric();
        }
    }

    public Dictionary<string, Dictionary<string, string>> StringDictionary { get; } = [];

    public LocalizedAlertData GetErrorAlertData(Exception errorID)
    {
        // Needed here, too: there may have been no documents at all.
        AddMissingGeneric();
        var errorTexts = StringDictionary.GetValueOrDefault(errorID.GetType().FullName!.ToLowerInvariant());
        return new(Text("title"), Text("message"), Text("cancel"));

        string Text(string field) => errorTexts?.GetValueOrDefault(field) ?? StringDictionary[Generic].GetValueOrDefault(field, "");
    }

    void Consume(XElement error)
    {
        string id = error.Name.LocalName.ToLowerInvariant();
        if (!StringDictionary.TryGetValue(id, out var fields)) StringDictionary.Add(id, fields = []);
        foreach (var field in error.Elements()) fields[field.Name.LocalName.ToLowerInvariant()] = field.Value;
    }

    void AddMissingGeneric()
    {
        if (StringDictionary.ContainsKey(Generic)) return;
        Snitch.Log("Warning, no generic error messages found, loading default");
        StringDictionary.Add(Generic, new()
        {
            ["message"] = "~messageUndefined",
            ["title"] = "~titleUndefined",
            ["cancel"] = "~cancelUndefined",
        });
    }
}
