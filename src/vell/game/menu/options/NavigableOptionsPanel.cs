/*
 * Connects the options tab to the stored preferences and to the screens that open from it.
 * Initialized fills the controls once, BeforeActivation refreshes what depends on the account at
 * each appearance, and AfterInactivation saves. The methods that open a screen pass EndDive as its
 * callback, so going back returns this tab from the background.
 */
using Vell.Framework.Localization;
using Vell.Game.Online;
using Vell.Game.Profile;

namespace Vell.Game.Menu;

/// <summary>The tab with the player's settings, the account and the information about the game.</summary>
public sealed class NavigableOptionsPanel : NavigablePanel
{
    [Authored] public DropDown autosell = null!;
    [Authored] public Label version = null!;

    /// <summary>Visible while the account has no password.</summary>
    [Authored] public SceneObject accountLinkWarning = null!;

    [Authored] public SceneObject debugButton = null!;

    /// <summary>Visible only for players above the age limit. Null if the template has no such part.</summary>
    [Authored] public SceneObject? disableWhenNotOld;

    [Inject] readonly CreditsPanel.Factory creditsFactory = null!;
    [Inject] readonly CodeRedeemPanel.Factory codeRedeemFactory = null!;
    [Inject] readonly CloudAccountPanel.Factory cloudAccountFactory = null!;
    [InjectOptional] readonly DebugDepthPanel.Factory? debugFactory;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly AgeGateProfileInterface ageGate = null!;
    [Inject] readonly MessageModal.Factory messageFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly PersistantPreferenceManager preferences = null!;
    [Inject] readonly IRuntimeBuildVersion buildVersion = null!;
    [Inject] readonly PlayerSessionInitResult session = null!;
    [InjectOptional] readonly ServerAddress? server;

    /// <summary>
    /// Create only pushes the screen and gives it a back button. OpenInFront then shows it and
    /// remembers it, which EndDive relies on to hide it again.
    /// </summary>
    public void OpenCredits() => OpenInFront(creditsFactory.Create(onClose: EndDive));
    public void OpenCodeRedeem() => OpenInFront(codeRedeemFactory.Create(onClose: EndDive));
    public void OpenCloudAccount() => OpenInFront(cloudAccountFactory.Create(onClose: EndDive));
    /// <summary>
    /// The factory may be null; Initialized then hides the button that leads here.
    /// </summary>
    public void OpenDebug() => OpenInFront(debugFactory!.Create(onClose: EndDive));

    /// <summary>
    /// A missing server counts as not being in process and gets the general text.
    /// </summary>
    public void OpenPrivacyPolicy() => messageFactory.Create(
        UIText.Menu(server is { IsInProcess: true } ? "panel_data_privacy_alone_text" : "panel_data_privacy_text").Localize(localizationHelper));

    protected override void Initialized()
    {
        base.Initialized();
        // Entries are added in the order of the enum's values, and their index is cast to and from
        // AutosellType below. The values must therefore run 0, 1, 2 and so on without gaps.
        foreach (var type in Enum.GetValues<AutosellType>()) autosell.Add(UIText.Menu(type.GetLocalizedID()).Localize(localizationHelper));
        // Set before the handler is attached, so that showing the stored choice can't write to the
        // preferences.
        autosell.SelectedIndex = (int)preferences.EnableAutosellAlien;
        autosell.OnChanged += index => preferences.EnableAutosellAlien = (AutosellType)index;
        debugButton.SetActive(debugFactory != null);
        version.Text = session.UserID == null ? $"Vell {buildVersion.BuildVersionString}" : $"Vell {buildVersion.BuildVersionString}  •  {session.UserID}";
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        // Despite its name, AccountSecure is true while the account still needs a password.
        accountLinkWarning.SetActive(breadcrumbManager.AccountSecure.Current);
        disableWhenNotOld.IfAlive()?.SetActive(ageGate.UserIsOlderThanGatedAge);
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        // Also runs once the tab has moved behind another screen, so changes are saved then, too.
        preferences.SaveValuesIfDirty();
    }
}
