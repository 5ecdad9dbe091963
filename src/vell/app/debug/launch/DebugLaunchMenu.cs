using Kestra.Vantrel.Util.Promise;

namespace Vell.App.Debug;

/// <summary>Starts the game with the options that a tester has chosen. Everything that isn't on the menu stays as it is for players.</summary>
public sealed class DebugLaunchMenu : Component
{
    [Authored] public DebugSelectLanguage? languageSource;
    [Authored] public DebugSelectOnlineServiceEndPoint? onlineServiceEndPoint;

    /// <summary>Null unless the game was started from an authoring tool.</summary>
    [Authored] public DebugSelectAssetBundleSource? bundleSource;
    [Authored] public DebugSelectAssetBundleFolder? assetBundleFolder;
    [Authored] public DebugConfigureSaveProfile? saveProfileSource;
    [Authored] public DebugOverrideCurrentTime? timeOverride;
    [Authored] public DebugSelectFlow? debugSelectFlow;
    [Authored] public DebugSelectSafeArea? debugSelectSafeArea;

    [Inject] readonly Destination destination = null!;

    readonly Deferred<DebugLaunchConfig> launchDeferred = new();

    public IPromise<DebugLaunchConfig> LaunchPromise => launchDeferred;

    public void Launch() => TryResolve(moreOptions: false);

    /// <summary>Starts the game and opens the second menu, <see cref="DebugConfigurationMenu"/>, once the game's services exist.</summary>
    public void More() => TryResolve(moreOptions: true);

    void TryResolve(bool moreOptions)
    {
        if (!launchDeferred.IsPending()) return;
        var config = new DebugLaunchConfig
        {
            OnlineEndpointSourceOverride = onlineServiceEndPoint?.EndPoint,
            AssetBundleSourceOverride = bundleSource?.BundleMode,
            AssetBundleVersionContainerOverride = assetBundleFolder?.VersionContainer,
            LanguageOverride = languageSource?.LanguageOverride,
            SaveProfileOption = saveProfileSource?.Mode ?? default,
            TimeOverrideUTC = timeOverride?.TimeOverride,
            FlowConfiguration = debugSelectFlow?.FlowOverride,
            SafeAreaActivenessConfig = debugSelectSafeArea?.SafeAreaActivenessOverride,
            RequestedMoreOptions = moreOptions,
        };
        launchDeferred.Resolve(config);
        World.Scenes.UnloadAsync(Object.Scene!);
        destination.Open(launchConfig: config);
    }
}
