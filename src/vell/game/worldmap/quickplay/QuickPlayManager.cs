namespace Vell.Game.WorldMap;

/// <summary>The day's opponents for a quick bout.</summary>
public abstract class QuickPlayManager : VantrelInitializableBehaviour
{
    /// <summary>The player has seen them, or can't fight them yet.</summary>
    public abstract bool BreadcrumbViewed { get; }
    public abstract event Action? OnViewedStateUpdated;
}
