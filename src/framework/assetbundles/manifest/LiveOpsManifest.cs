using System.Globalization;
using System.Text.Json;

namespace Vell.Framework.AssetBundles;

/// <summary>The game server's list of the bundles that a client should load now, in the server's order.</summary>
public sealed class LiveOpsManifest
{
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web);

    /// <summary>The lowest game version that may use live content. Empty if there is no limit.</summary>
    public string? MinVersion { get; set; }

    /// <summary>The server's time. In UTC unless it names another time zone.</summary>
    public string? CurrentTime { get; set; }

    /// <summary>The player's country as a two-letter code. Empty if unknown.</summary>
    public string? CountryCode { get; set; }
    public List<LiveOpsManifestItem> Payloads { get; set => field = value?.FindAll(item => item != null) ?? []; } = [];

    /// <summary>Returns null if the time is missing or invalid.</summary>
    public DateTime? ReadCurrentTime() => DateTime.TryParse(CurrentTime, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : null;

    /// <exception cref="JsonException">The text isn't a valid manifest.</exception>
    public static LiveOpsManifest Parse(string json) =>
        JsonSerializer.Deserialize<LiveOpsManifest>(json, format) ?? throw new JsonException("The manifest is empty");

    public string ToJson() => JsonSerializer.Serialize(this, format);
}

/// <summary>A bundle in the manifest.</summary>
public sealed class LiveOpsManifestItem
{
    /// <summary>The name of its main bundle.</summary>
    public string Id { get; set => field = value ?? ""; } = "";
    public string? MinVersion { get; set; }

    /// <summary>Used to show the progress of the download.</summary>
    public long ByteSize { get; set; }
    public string[]? BundleTags { get; set; }
}
