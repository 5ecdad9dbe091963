/*
 * Gives tests a LocalizationHelper that reads from key and text pairs in memory: CreateHelper
 * wraps the pairs in this parser, which the helper then asks for texts by key.
 */
using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Localization;

namespace Vell.Tests.Model;

/// <summary>Localised texts that a test defines. Every other text is shown as "~" and its key.</summary>
sealed class TestTexts(params (string Key, string Text)[] texts) : ILocalizationXMLParser
{
    public static LocalizationHelper CreateHelper(params (string Key, string Text)[] texts) =>
        new(new(new TestTexts(texts), resourceLoader: null!), new TestTime(), cultureCodeService: null!);

    /// <summary>
    /// For an unknown key, FirstOrDefault returns an empty pair whose Text is null, and
    /// TryGetStringForKey relies on that. Of duplicate keys the first wins; the category is
    /// ignored.
    /// </summary>
    public string? StringForKey(string key, string? category) => texts.FirstOrDefault(entry => entry.Key == key).Text;
    public string? AttributeForKey(string attributeId, string key, string? category) => null;

    public bool TryGetStringForKey([NotNullWhen(true)] out string? text, string key, string? category) =>
        (text = StringForKey(key, category)) != null;

    public bool TryGetAttributeForKey([NotNullWhen(true)] out string? value, string attributeId, string key, string? category)
    {
        value = null;
        return false;
    }
}
