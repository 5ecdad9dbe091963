namespace Vell.Game.Online;

/// <summary>Where players get new versions.</summary>
public sealed class AppStoreURLMapper
{
    /// <summary>Empty when the platform has no such place.</summary>
    public string StorePageURL => PlatformSettings.Current.storePage;
}
