using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Balance;

/// <summary>Supplies empty texts, because nobody reads them in a simulated battle.</summary>
sealed class SimulatedTexts : ILocalizationXMLParser
{
    /// <summary>Creates a helper without a loader for texts and without a clock, which a simulated battle doesn't need.</summary>
    public static LocalizationHelper CreateHelper() => new(new(new SimulatedTexts(), resourceLoader: null!), timeService: null!, new(new(new VellLanguageMapper())));

    public string? StringForKey(string key, string? category) => "";
    public string? AttributeForKey(string attributeId, string key, string? category) => null;

    // The comparisons are only there to return a constant in the same expression: true here, false below.
    public bool TryGetStringForKey([NotNullWhen(true)] out string? text, string key, string? category) => (text = "") != null;

    public bool TryGetAttributeForKey([NotNullWhen(true)] out string? value, string attributeId, string key, string? category) =>
        (value = null) != null;
}
