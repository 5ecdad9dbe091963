/*
 * Gathers the announcements of the live payloads for one menu. Each is bound in a sub-container,
 * which keeps its link, banner factory and expiry time apart from the others';
 * GRBAnnouncementDatabase receives the resulting AnnouncementInfos as a list, and
 * BannerDisplayService takes them from its queue. The birthday announcement bypasses that queue
 * under an id of its own.
 */
using Vell.Framework.Online;

namespace Vell.Game.LiveEvents;

/// <summary>Binds the announcements of the live content for the menu.</summary>
public sealed class AnnouncementsInstaller : InstallerComponent
{
    /// <summary>The ids under which the default banner's template and the birthday announcement are bound.</summary>
    internal const string DefaultBanner = "defaultImageBanner", Birthday = "birthday";

    [Authored] public AnnouncementCustom birthdayAnnouncement = null!;
    [Authored] public SceneObject ImageBannerTemplate = null!;

    [InjectOptional] readonly LiveOpsPayloadCollection? livePayloads;
    [Inject] readonly ITimeService timeService = null!;

    public override void InstallBindings()
    {
        Container.Bind<SceneObject>().Id(DefaultBanner).ToInstance(ImageBannerTemplate);
        foreach (var payload in livePayloads?.OrderedPayloads ?? [])
        {
            // All announcements of a payload share this end. If it is null, no ExpiryTime is
            // bound, TryResolve yields null in LiveOpsAnnouncementScriptable.Bind and the
            // announcement doesn't expire.
            var end = payload.MainBundle.Meta.GetNextUnavailableTimeUTC(timeService.CurrentGlobalUTCDateTime);
            foreach (var announcement in payload.MainBundle.LoadAll<LiveOpsAnnouncementScriptable>())
            {
                Container.Bind<AnnouncementInfo>().ToSubContainer(subContainer =>
                {
                    if (end is { } time) subContainer.Bind<ExpiryTime>().ToInstance(new(time));
                    announcement.BindAnnouncementInfo(subContainer);
                }).Single().WhenInjectedInto<GRBAnnouncementDatabase>();
            }
        }
        Container.Bind<AnnouncementInfo>().Id(Birthday).ToSubContainer(birthdayAnnouncement.BindAnnouncementInfo).Single();
        Container.Bind<GRBAnnouncementDatabase>().Single();
        Container.Bind<BannerDisplayService>().ToNewComponentOnNewObject().Single();
    }
}
