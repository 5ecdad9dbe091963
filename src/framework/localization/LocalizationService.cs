using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>Provides texts and images in the game's language. A missing text is returned as "~" and its key. The category null means "general".</summary>
public sealed class LocalizationService(ILocalizationXMLParser parser, ILocalizationResourceLoader resourceLoader)
{
    public ILocalizationXMLParser Parser => parser;
    public ILocalizationResourceLoader ResourceLoader => resourceLoader;

    public bool HasLocalizedString(string key, string? category) => parser.ContainsStringForKey(key, category);

    public string GetLocalizedString(string key, string? category) => parser.StringForKey(key, category) ?? "~" + key;

    /// <summary>Replaces the placeholders {0}, {1} and so on. Returns the text unchanged if there are too few items.</summary>
    public string GetLocalizedString(string key, string? category, params string[] items)
    {
        if (parser.StringForKey(key, category) is not { } text) return "~" + key;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, items);
        }
        catch (FormatException)
        {
            Snitch.LogWarning($"The placeholders of the text '{key}' in category '{category}' don't match its {items.Length} values: {text}");
            return text;
        }
    }

    public bool TryGetLocalizedString(string key, string? category, [NotNullWhen(true)] out string? localizedString)
    {
        localizedString = parser.StringForKey(key, category);
        return localizedString != null;
    }

    public string? GetAttribute(string attributeId, string key, string? category) => parser.AttributeForKey(attributeId, key, category);

    public object? GetLocalizedResource(string id, Type? type = null) => resourceLoader.GetLocalizedResource(id, type);

    public IReadOnlyList<object> GetAllLocalizedResource(string path, Type? type = null) =>
        resourceLoader.GetAllLocalizedResource(path, type);
}
