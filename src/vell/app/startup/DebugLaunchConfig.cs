using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>What a tester wants otherwise than players get it. Without it everything goes its usual way.</summary>
public sealed class DebugLaunchConfig : ISaveProfileOptionProvider, ITimeServiceOverrideConfig, ITimeOverride
{
    readonly float timeOffset = World.Current.Time.RealSinceStart;

    public VellOnlineEndpointSource? OnlineEndpointSourceOverride;

    /// <summary>Chosen in the authoring tool only. The download always asks the server, so nothing reads it yet.</summary>
    public VellAssetBundleSource? AssetBundleSourceOverride;

    /// <summary>The live content of another version; empty: of this one.</summary>
    public string? AssetBundleVersionContainerOverride;
    public DeviceLanguage? LanguageOverride;

    /// <summary>The time at which this was made; it runs on from there.</summary>
    public DateTime? TimeOverrideUTC;

    /// <summary>Counts for the first start of a run only.</summary>
    public SaveProfileOption SaveProfileOption;
    public FlowConfiguration? FlowConfiguration;
    public SafeAreaActivenessConfig? SafeAreaActivenessConfig;

    /// <summary>Shows another menu before the first scene.</summary>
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

    /// <summary>Straight into a battle.</summary>
    CombatOnly,
}

/// <summary>As if the device had a notch, held upright or not.</summary>
public enum SafeAreaActivenessConfig
{
    Off,
    Portrait,
    Landscape,
}
