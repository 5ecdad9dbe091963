namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The ad network's library, which only builds for its platforms contain. Reports its progress with the constants of <see cref="FreeWheelMessages"/>.</summary>
public interface IFreeWheelPlugin
{
    event Action<string>? Message;
    void SetServerInfo(string serverURL, int networkID, string profile, string siteSection, string videoAssetID, int width, int height);

    /// <summary>Adds a key and value that tell the network what the viewer may be interested in.</summary>
    void AddKVP(string key, string value);

    void RemoveKVP(string key);
    void ClearKVP();

    /// <summary>Always followed by <see cref="FreeWheelMessages.kSlotLoaded"/> or <see cref="FreeWheelMessages.kRequestFailed"/>.</summary>
    void RequestAds();

    /// <summary>Always followed by <see cref="FreeWheelMessages.kShowEnded"/> in the end.</summary>
    void ShowAds();
    bool IsReadyToPlayAds();
}

public static class FreeWheelMessages
{
    public const string kRequestStarted = "REQUEST_STARTED";
    public const string kRequestEnded = "REQUEST_ENDED";
    public const string kRequestFailed = "REQUEST_FAILED";
    public const string kShowStarted = "SHOW_STARTED";
    public const string kSlotLoaded = "SLOT_LOADED";
    public const string kShowEnded = "SHOW_ENDED";
    public const string kShowCompleted = "SHOW_COMPLETED";
    public const string kError = "ERROR";
}
