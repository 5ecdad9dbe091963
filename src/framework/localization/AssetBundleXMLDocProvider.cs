using System.Xml.Linq;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Localization;

/// <summary>Provides the texts of the live content, which replace built-in ones. The constructor passes them to the consumer.</summary>
public sealed class AssetBundleXMLDocProvider : ILocalizationXMLDocProvider
{
    const string StringsAsset = "strings";

    public AssetBundleXMLDocProvider(ILocalizationXMLDocConsumer consumer, [InjectOptional] LiveOpsPayloadCollection? payloads = null)
    {
        Documents = [.. (payloads?.OrderedPayloads ?? []).Select(ReadDocument).OfType<XDocument>()];
        consumer.Consume(this);
    }

    public IEnumerable<XDocument> Documents { get; }

    /// <summary>Null if the payload has no texts, or if they can't be read.</summary>
    static XDocument? ReadDocument(LiveOpsPayload payload) => payload.LocalizationBundle is { } bundle && bundle.Load<TextResource>(StringsAsset) is { } strings
        ? LocalizationDocument.TryParse(strings.Text, $"{bundle.Name}/{StringsAsset}") : null;
}
