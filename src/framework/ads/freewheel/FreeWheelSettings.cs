namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The account with the ad network. Its file is added only to builds that have an account, and is never checked in.</summary>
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
