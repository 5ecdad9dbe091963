using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>A tester's choices for the launch. Where nothing is chosen, the game starts as it does for players.</summary>
public sealed class DebugLaunchConfig : ISaveProfileOptionProvider, ITimeServiceOverrideConfig, ITimeOverride
{
    /// <summary>The seconds from the start of the game to the creation of this object.</summary>
    readonly float timeOffset = World.Current.Time.RealSinceStart;

    public VellOnlineEndpointSource? OnlineEndpointSourceOverride;

    /// <summary>Can be chosen only when the game runs in an editor, and has no effect yet: the download always asks the server.</summary>
    public VellAssetBundleSource? AssetBundleSourceOverride;

    /// <summary>The version whose live content is downloaded. Empty for the game's own version.</summary>
    public string? AssetBundleVersionContainerOverride;
    public DeviceLanguage? LanguageOverride;

    /// <summary>The time that the game takes for the present when this object is created; it runs on from there. Null for the real time.</summary>
    public DateTime? TimeOverrideUTC;

    /// <summary>Has an effect only on the first start of a run.</summary>
    public SaveProfileOption SaveProfileOption;
    public FlowConfiguration? FlowConfiguration;

    /// <summary>The notch to simulate. Null for none, never <see cref="SafeAreaActivenessConfig.Off"/>.</summary>
    public SafeAreaActivenessConfig? SafeAreaActivenessConfig;

    /// <summary>Whether to show a second menu before the first scene.</summary>
    public bool RequestedMoreOptions;

    public DateTime? DateTimeUTCOverride => TimeOverrideUTC?.AddSeconds(World.Current.Time.RealSinceStart - timeOffset);
    public bool CombatOnly => FlowConfiguration == App.FlowConfiguration.CombatOnly;

    SaveProfileOption ISaveProfileOptionProvider.SaveProfileOption => SaveProfileOption;
    DateTime? ITimeServiceOverrideConfig.TimeOverrideUTC => DateTimeUTCOverride;
}

public enum VellAssetBundleSource
{
    Local,
    OnlineEndpoint,
}

public enum FlowConfiguration
{
    Default,

    /// <summary>Starts with a battle.</summary>
    CombatOnly,
}

/// <summary>Makes the game behave as on a device with a notch, held upright or sideways.</summary>
public enum SafeAreaActivenessConfig
{
    Off,
    Portrait,
    Landscape,
}
