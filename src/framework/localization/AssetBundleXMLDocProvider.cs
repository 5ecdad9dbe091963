using System.Xml.Linq;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Localization;

/// <summary>Hands the texts of the live content to the consumer as soon as it is made; they replace built-in ones.</summary>
public sealed class AssetBundleXMLDocProvider : ILocalizationXMLDocProvider
{
    const string StringsAsset = "strings";

    public AssetBundleXMLDocProvider(ILocalizationXMLDocConsumer consumer, [InjectOptional] LiveOpsPayloadCollection? payloads = null)
    {
        Documents = [.. (payloads?.OrderedPayloads ?? []).Select(Read).OfType<XDocument>()];
        consumer.Consume(this);
    }

    public IEnumerable<XDocument> Documents { get; }

    static XDocument? Read(LiveOpsPayload payload) => payload.LocalizationBundle is { } bundle && bundle.Load<TextResource>(StringsAsset) is { } strings
        ? LocalizationDocument.TryParse(strings.Text, $"{bundle.Name}/{StringsAsset}") : null;
}
