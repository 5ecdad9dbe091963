using System.Xml;
using System.Xml.Linq;

namespace Vell.Framework.Localization;

/// <summary>Text documents, in the order in which later ones replace texts of earlier ones.</summary>
public interface ILocalizationXMLDocProvider
{
    IEnumerable<XDocument> Documents { get; }
}

public interface ILocalizationXMLDocConsumer
{
    void Consume(ILocalizationXMLDocProvider provider);
}

static class LocalizationDocument
{
    static readonly XmlReaderSettings settings = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    /// <summary>Null, with an error in the log, for a document that is not well formed: its texts are missing, all others are there.</summary>
    public static XDocument? TryParse(string text, string source)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), settings);
            return XDocument.Load(reader);
        }
        catch (XmlException e)
        {
            Log.Current.Error($"Cannot read the texts of '{source}': {e.Message}");
            return null;
        }
    }
}
