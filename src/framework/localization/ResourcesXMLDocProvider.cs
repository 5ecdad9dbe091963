/*
 * Loads one XML resource from the current language's folder and merges it into the text table on
 * construction, so no later call is needed.
 */
using System.Xml.Linq;

namespace Vell.Framework.Localization;

/// <summary>Provides the built-in texts of the current language. The constructor passes them to the consumer.</summary>
public sealed class ResourcesXMLDocProvider : ILocalizationXMLDocProvider
{
    readonly XDocument? doc;

    public ResourcesXMLDocProvider(ILocalizationXMLDocConsumer consumer, ILocalizationAssetLocationMapper locationMapper,
        LocalizationLanguageProvider languageProvider)
    {
        string path = $"{locationMapper.LocalizationLocation}/{languageProvider.Language}/Strings";
        if (World.Current.Resources.TryLoad<TextResource>(path) is { } strings) doc = LocalizationDocument.TryParse(strings.Text, path);
        else Snitch.LogWarning($"Strings file does not exist in {locationMapper.LocalizationLocation}");
        // Must come last, because the consumer reads Documents during this call.
        consumer.Consume(this);
    }

    /// <summary>
    /// Empty if the resource is missing or malformed; the consumer then adds nothing.
    /// </summary>
    public IEnumerable<XDocument> Documents => doc == null ? [] : [doc];
}
