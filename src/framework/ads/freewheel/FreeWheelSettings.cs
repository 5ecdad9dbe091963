namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The account with the network. The file comes with the builds that have one and is never among the sources.</summary>
public sealed class FreeWheelSettings : Asset
{
    public const string ResourcePath = "FreeWheel";

    public readonly record struct KVPEntry(string key, string value);

    public string ServerURL = "";
    public int NetworkID;
    public string Profile = "";
    public string SiteSection = "";
    public string VideoAssetID = "";
    public List<KVPEntry> KeyValuePairs = [];
}
