using System.Xml.Linq;

namespace Vell.Framework.Localization;

/// <summary>Hands the built-in texts of the current language to the consumer as soon as it is made.</summary>
public sealed class ResourcesXMLDocProvider : ILocalizationXMLDocProvider
{
    readonly XDocument? doc;

    public ResourcesXMLDocProvider(ILocalizationXMLDocConsumer consumer, ILocalizationAssetLocationMapper locationMapper,
        LocalizationLanguageProvider languageProvider)
    {
        string path = $"{locationMapper.LocalizationLocation}/{languageProvider.Language}/Strings";
        if (World.Current.Resources.TryLoad<TextResource>(path) is { } strings) doc = LocalizationDocument.TryParse(strings.Text, path);
        else Snitch.LogWarning($"Strings file does not exist in {locationMapper.LocalizationLocation}");
        consumer.Consume(this);
    }

    public IEnumerable<XDocument> Documents => doc == null ? [] : [doc];
}
