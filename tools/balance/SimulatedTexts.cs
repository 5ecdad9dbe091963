using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Balance;

/// <summary>Supplies empty texts, because nobody reads them in a simulated battle.</summary>
sealed class SimulatedTexts : ILocalizationXMLParser
{
    public static LocalizationHelper Helper() => new(new(new SimulatedTexts(), null!), null!, new(new(new VellLanguageMapper())));

    public string? StringForKey(string key, string? category) => "";
    public string? AttributeForKey(string attributeId, string key, string? category) => null;

    public bool TryGetStringForKey([NotNullWhen(true)] out string? text, string key, string? category) => (text = "") != null;

    public bool TryGetAttributeForKey([NotNullWhen(true)] out string? value, string attributeId, string key, string? category) =>
        (value = null) != null;
}
