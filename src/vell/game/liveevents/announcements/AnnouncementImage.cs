/*
 * Describes a banner made of one picture: BindAnnouncementInfo turns sprite and colour into a
 * single image placement, picks a template and leaves the rest to the inherited Bind, whose
 * defaults give it priority 0 and no age limit.
 */
namespace Vell.Game.LiveEvents;

/// <summary>An announcement that consists of a single picture.</summary>
public sealed class AnnouncementImage : LiveOpsAnnouncementScriptable
{
    public WeakAssetReference spriteReference = new();
    public GRBLiveOpsAnnouncementLink Link = new();

    /// <summary>Replaces the default banner template. May be empty.</summary>
    public WeakAssetReference BannerTemplateOverride = new();
    public Color color = Color.White;

    public override void BindAnnouncementInfo(Container container)
    {
        // The id must equal the one that the template's LiveOpsBannerImage carries, as in
        // AnnouncementTemplate.WholePicture; an override template needs it too.
        container.Bind<List<AnnouncementImagePlacement>>().ToInstance([new(placementId: "content", spriteReference, color)]);
        var bannerOverride = BannerTemplateOverride.HasAssetPath
            ? container.Resolve<IAssetRetrievalService>().LoadAssetFromWeakReference<SceneObject>(BannerTemplateOverride) : null;
        Bind(container, Link, bannerOverride ?? container.Resolve<SceneObject>(AnnouncementsInstaller.DefaultBanner));
    }
}
