namespace Vell.Game.LiveEvents;

/// <summary>An announcement that can be shown.</summary>
public sealed class AnnouncementInfo(
    string id, int priority, bool requiresOld, LiveOpsBanner.Factory factory, GRBLiveOpsAnnouncementLink? link = null, ExpiryTime? expiryTime = null)
{
    public string Id => id;
    public int Priority => priority;

    /// <summary>Whether the announcement is hidden from children.</summary>
    public bool RequiresOld => requiresOld;

    /// <summary>Creates the banner that shows the announcement.</summary>
    public LiveOpsBanner.Factory Factory => factory;
    public GRBLiveOpsAnnouncementLink? Link => link;

    /// <summary>Null if the announcement doesn't expire.</summary>
    public ExpiryTime? ExpiryTime => expiryTime;
}
