namespace Vell.Game.Online;

/// <summary>Provides the page where players get new versions of the game.</summary>
public sealed class AppStoreURLMapper
{
    /// <summary>Empty if the platform has no such page.</summary>
    public string StorePageURL => PlatformSettings.Current.storePage;
}
