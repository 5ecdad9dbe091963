using System.Xml;
using System.Xml.Linq;

namespace Vell.Framework.Localization;

/// <summary>Provides documents with localised texts. Later documents override texts of earlier ones.</summary>
public interface ILocalizationXMLDocProvider
{
    IEnumerable<XDocument> Documents { get; }
}

public interface ILocalizationXMLDocConsumer
{
    void Consume(ILocalizationXMLDocProvider provider);
}

public static class LocalizationDocument
{
    static readonly XmlReaderSettings settings = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    /// <summary>Returns the parser's message, with advice for the usual mistake.</summary>
    public static string Describe(XmlException error) => error.Message + (error.Message.Contains("EntityName", StringComparison.Ordinal) ? " Write & as &amp;" : "");

    /// <summary>Returns null and logs an error if the document isn't well-formed. The texts of other documents remain available.</summary>
    public static XDocument? TryParse(string text, string source)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), settings);
            return XDocument.Load(reader);
        }
        catch (XmlException error)
        {
            Log.Current.Error($"Can't read the texts of '{source}': {Describe(error)}");
            return null;
        }
    }
}
