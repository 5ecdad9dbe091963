using System.Globalization;
using System.Text.Json;

namespace Vell.Framework.AssetBundles;

/// <summary>What the game's server says about live content: the bundles that a client should have now, in its order.</summary>
public sealed class LiveOpsManifest
{
    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web);

    /// <summary>The lowest version of the game that may use any live content; empty: any.</summary>
    public string? MinVersion { get; set; }

    /// <summary>The server's time, UTC unless it names another zone.</summary>
    public string? CurrentTime { get; set; }

    /// <summary>Where the server sees the player, by two letters; empty: unknown.</summary>
    public string? CountryCode { get; set; }
    public List<LiveOpsManifestItem> Payloads { get; set => field = value?.FindAll(item => item != null) ?? []; } = [];

    /// <summary>Null when the time is missing or can't be read.</summary>
    public DateTime? ReadCurrentTime() => DateTime.TryParse(CurrentTime, CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : null;

    /// <exception cref="JsonException">It is not a manifest.</exception>
    public static LiveOpsManifest Parse(string json) =>
        JsonSerializer.Deserialize<LiveOpsManifest>(json, format) ?? throw new JsonException("The manifest is empty");

    public string ToJson() => JsonSerializer.Serialize(this, format);
}

/// <summary>One piece of live content.</summary>
public sealed class LiveOpsManifestItem
{
    /// <summary>The name of its main bundle.</summary>
    public string Id { get; set => field = value ?? ""; } = "";
    public string? MinVersion { get; set; }

    /// <summary>For the progress of the download.</summary>
    public long ByteSize { get; set; }
    public string[]? BundleTags { get; set; }
}
