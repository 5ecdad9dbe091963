namespace Vell.Engine;

/// <summary>
/// The settings that tell the game about the platform it runs on. They come from the asset "Platform" or are set by code. By default the
/// desktop behaves like a device on which everything is granted and installed.
/// </summary>
public sealed class PlatformSettings : Asset
{
    /// <summary>Whether the game was started from an authoring tool. It then uses test servers and offline advertisements.</summary>
    public bool runsInEditor;

    /// <summary>The platform to name when requesting data and content from servers. The desktop program uses those for Android.</summary>
    public DevicePlatform platform = DevicePlatform.Android;

    public bool isDebugBuild = IsForTesters;

    /// <summary>Whether the content is present that some stores deliver as a separate file.</summary>
    public bool expansionFilePresent = true;

    /// <summary>Whether a large download may cost the player money. If set, overrides what the network reports.</summary>
    public bool? usesMobileNetwork;

    /// <summary>The store's public key for this program; empty in builds that aren't for a store.</summary>
    public string storePublicKey = "";

    /// <summary>The address where players get new versions; empty if there is none.</summary>
    public string storePage = "";

    /// <summary>The language and country. If set, they override those of the system.</summary>
    public DeviceLanguage? language;
    public string? region;

    /// <summary>Whether this is a build for testers, unless <see cref="isDebugBuild"/> says otherwise.</summary>
    public static bool IsForTesters { get; set; }
#if DEBUG
        = true;
#endif

    /// <summary>The settings of the current world, or the build's defaults when there is no world.</summary>
    public static PlatformSettings Current => World.HasCurrent ? World.Current.Device.Platform : new();

    internal static PlatformSettings Load() => World.HasCurrent && World.Current.Resources.TryLoad<PlatformSettings>("Platform") is { } settings ? settings : new();
}
