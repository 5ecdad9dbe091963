using System.Diagnostics.CodeAnalysis;
using System.Xml.Linq;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Localization;

/// <summary>
/// Merges the texts of all documents into one table. The root element of a document contains the categories, and these contain the entries:
/// an element's name is the key and its content the text. Its attributes are kept, too.
/// </summary>
public sealed class GeneralLocalizationXMLParser : ILocalizationXMLDocConsumer, ILocalizationXMLParser
{
    const string GeneralCategory = "general";

    public Dictionary<string, Dictionary<string, TextWithAttributes>> StringDictionary { get; } = new(StringComparer.Ordinal);

    public IEnumerable<string> AllStrings() => StringDictionary.Values.SelectMany(entries => entries.Values).Select(entry => entry.Text);

    public void Consume(ILocalizationXMLDocProvider provider)
    {
        foreach (var document in provider.Documents)
        {
            foreach (var category in document.Root!.Elements()) Consume(category);
        }
    }

    public string? StringForKey(string key, string? category) => TryFind(key, category, shouldLog: true, out var entry) ? entry.Text : null;

    public bool TryGetStringForKey([NotNullWhen(true)] out string? text, string key, string? category)
    {
        text = TryFind(key, category, shouldLog: false, out var entry) ? entry.Text : null;
        return text != null;
    }

    public string? AttributeForKey(string attributeId, string key, string? category) =>
        TryFind(key, category, shouldLog: true, out var entry) ? entry.Attributes?.GetValueOrDefault(attributeId) : null;

    public bool TryGetAttributeForKey([NotNullWhen(true)] out string? value, string attributeId, string key, string? category)
    {
        value = TryFind(key, category, shouldLog: false, out var entry) ? entry.Attributes?.GetValueOrDefault(attributeId) : null;
        return value != null;
    }

    void Consume(XElement category)
    {
        string name = category.Name.LocalName;
        if (!StringDictionary.TryGetValue(name, out var entries)) StringDictionary.Add(name, entries = new(StringComparer.Ordinal));
        foreach (var element in category.Elements())
        {
            string key = element.Name.LocalName;
            if (entries.ContainsKey(key)) Snitch.LogWarning($"{key} already exists in the dictionary; replacing with latest entry.");
            entries[key] = new(element.Value, element.HasAttributes ? AttributesOf(element) : null);
        }
    }

    /// <summary>Returns the attributes by name, without namespace. If names are then the same, the last one is used.</summary>
    static Dictionary<string, string> AttributesOf(XElement element)
    {
        var attributes = new Dictionary<string, string>();
        foreach (var attribute in element.Attributes()) attributes[attribute.Name.LocalName] = attribute.Value;
        return attributes;
    }

    bool TryFind(string key, string? category, bool shouldLog, out TextWithAttributes entry)
    {
        if (string.IsNullOrEmpty(category)) category = GeneralCategory;
        entry = default;
        if (!StringDictionary.TryGetValue(category, out var entries))
        {
            // Logged even while Snitch is silenced: all texts of the category are missing.
            if (shouldLog) Log.Current.Error($"Localization file does not contain the xml category '{category}'");
            return false;
        }
        if (entries.TryGetValue(key, out entry)) return true;
        if (shouldLog) LogMissing($"Localization file does not contain the key '{key}' in xml category '{category}'");
        return false;
    }

    static void LogMissing(string message)
    {
        // During development, texts may still be unwritten.
        if (new ReleaseBuildService().IsReleaseBuild) Snitch.LogError(message);
        else Snitch.LogWarning(message);
    }

    /// <summary>An entry of the table. The attributes are null if there are none.</summary>
    public readonly record struct TextWithAttributes(string Text, Dictionary<string, string>? Attributes);
}
