namespace Vell.Game.LiveEvents;

/// <summary>An announcement that is nothing but a picture.</summary>
public sealed class AnnouncementImage : LiveOpsAnnouncementScriptable
{
    public WeakAssetReference spriteReference = new();
    public GRBLiveOpsAnnouncementLink Link = new();

    /// <summary>May be empty.</summary>
    public WeakAssetReference BannerTemplateOverride = new();
    public Color color = Color.White;

    public override void BindAnnouncementInfo(Container container)
    {
        container.Bind<List<AnnouncementImagePlacement>>().ToInstance([new("content", spriteReference, color)]);
        var own = BannerTemplateOverride.HasAssetPath
            ? container.Resolve<IAssetRetrievalService>().LoadAssetFromWeakReference<SceneObject>(BannerTemplateOverride) : null;
        Bind(container, Link, own ?? container.Resolve<SceneObject>(AnnouncementsInstaller.DefaultBanner));
    }
}
