/*
 * Registers one shared instance for each type. Screens such as the tournament panel are bound as a
 * factory, which opens the panel on request, while the title card and the modal for leaving the
 * game are bound directly as components of their templates.
 */
using Vell.Game.Ads;
using Vell.Game.LiveEvents;

namespace Vell.Game.Menu;

/// <summary>Binds the screens that open from the menu's tabs.</summary>
public sealed class MenuScreensInstaller(IReleaseBuildService build) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MessageModal.Factory>().Single();
        Container.Bind<TitleCardPanel>().ToComponentOfTemplate(TitleCardPanel.Template).Single();
        Container.Bind<LeaveGameModal>().ToComponentOfTemplate(LeaveGameModal.Template).Single();
        Container.Bind<SubsceneManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<CreditsPanel.Factory>().Single();
        Container.Bind<CodeRedeemPanel.Factory>().Single();
        Container.Bind<CloudAccountPanel.Factory>().Single();
        Container.Bind<PasswordPanel.Factory>().Single();
        Container.Bind<AccountLinkPanel.Factory>().Single();
        Container.Bind<PlayModes>().Single();
        Container.Bind<QuickplayPanel.Factory>().Single();
        Container.Bind<RewardedVideos>().Single();
        Container.Bind<TournamentPanel.Factory>().Single();
        Container.Bind<TimedChallengePanel.Factory>().Single();
        // Release builds have no binding for this factory, so a class that injects it there has to
        // mark it as optional.
        if (!build.IsReleaseBuild) Container.Bind<DebugDepthPanel.Factory>().Single();
    }
}
