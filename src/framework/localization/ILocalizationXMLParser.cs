using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Localization;

/// <summary>Provides the game's texts by category and key. Missing entries are logged, except by the Try methods.</summary>
public interface ILocalizationXMLParser
{
    string? StringForKey(string key, string? category);
    bool TryGetStringForKey([NotNullWhen(true)] out string? text, string key, string? category);
    string? AttributeForKey(string attributeId, string key, string? category);
    bool TryGetAttributeForKey([NotNullWhen(true)] out string? value, string attributeId, string key, string? category);
}

public static class LocalizationXMLParserExtensions
{
    public static bool ContainsStringForKey(this ILocalizationXMLParser parser, string key, string? category) =>
        parser.TryGetStringForKey(out _, key, category);
}
