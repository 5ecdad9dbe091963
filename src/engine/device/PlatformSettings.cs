namespace Vell.Engine;

/// <summary>
/// What the game is told about the platform it runs on, as "Platform" in the content or as set here. The desktop answers like a device
/// on which everything is granted and installed.
/// </summary>
public sealed class PlatformSettings : Asset
{
    /// <summary>Started from an authoring tool; it chooses test servers and offline advertisements.</summary>
    public bool runsInEditor;

    /// <summary>The platform that servers and content are asked for.</summary>
    public DevicePlatform platform = DevicePlatform.Android;

    public bool isDebugBuild = IsForTesters;

    public bool expansionFilePresent = true;

    /// <summary>Instead of what the network says: whether a large download may cost the player money.</summary>
    public bool? usesMobileNetwork;

    /// <summary>Comes with the build for a store; empty elsewhere.</summary>
    public string storePublicKey = "";

    /// <summary>The address where players get new versions; empty: there is none.</summary>
    public string storePage = "";

    /// <summary>Instead of the language and the country that the system is set to.</summary>
    public DeviceLanguage? language;
    public string? region;

    /// <summary>What games begin with that are told nothing else.</summary>
    public static bool IsForTesters { get; set; }
#if DEBUG
        = true;
#endif

    /// <summary>Those of the current world; what the build itself says where there is none.</summary>
    public static PlatformSettings Current => World.HasCurrent ? World.Current.Device.Platform : new();

    internal static PlatformSettings Load() => World.HasCurrent && World.Current.Resources.TryLoad<PlatformSettings>("Platform") is { } authored ? authored : new();
}
