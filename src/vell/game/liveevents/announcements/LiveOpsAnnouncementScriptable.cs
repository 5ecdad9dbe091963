namespace Vell.Game.LiveEvents;

public interface ILiveOpsAnnouncement
{
    string Id { get; }

    /// <summary>Binds the announcement and all that its banner needs, into a container of its own.</summary>
    void BindAnnouncementInfo(Container container);
}

/// <summary>An announcement from live content, which the menu shows when it opens.</summary>
[LiveContent]
public abstract class LiveOpsAnnouncementScriptable : Asset, ILiveOpsAnnouncement
{
    [Authored] public string Id { get; init; } = "";

    public abstract void BindAnnouncementInfo(Container container);

    private protected void Bind(Container container, GRBLiveOpsAnnouncementLink link, SceneObject template, int priority = 0, bool requiresOld = false)
    {
        container.Bind<GRBLiveOpsAnnouncementLink>().ToInstance(link);
        container.BindFactory<LiveOpsBanner.Factory>().ToContextOfTemplate(template);
        container.Bind<AnnouncementInfo>().ToMethod(context => new(
            Id, priority, requiresOld, context.Container.Resolve<LiveOpsBanner.Factory>(), link, context.Container.TryResolve<ExpiryTime>())).Single();
    }
}
