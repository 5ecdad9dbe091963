/*
 * Shows the stored user ID and whether a password secures the account. BeforeActivation refreshes
 * the texts and images before the panel is shown. The buttons call CopyIdentifier, OpenPassword
 * and OpenAccountLink, and the last two open another panel in front of this one. The texts depend
 * on two separate facts, the password and whether the server runs within the game, which
 * UpdateSecure combines into localization keys.
 */
using System.Collections;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Menu;

/// <summary>Shows the player's account, and leads to its password. While it has none, also leads to the login with an account from another device.</summary>
public sealed class CloudAccountPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/CloudAccountPanel";

    [Authored] public Label accountIdentifierText = null!;

    /// <summary>The caption above the identifier, which also confirms that it was copied.</summary>
    [Authored] public Label accountIdentifierTitle = null!;
    [Authored] public Label accountStatusTitle = null!;
    [Authored] public Label accountStatusText = null!;
    [Authored] public SceneObject accountStatusImageSecure = null!;
    [Authored] public SceneObject accountStatusImageUnsecure = null!;
    [Authored] public Label passwordText = null!;
    [Authored] public Button accountLinkButton = null!;

    [Inject] readonly IUserProfileStoredCredentials credentials = null!;
    [Inject] readonly IUserProfileLinker profileLinker = null!;
    [Inject] readonly PasswordPanel.Factory passwordFactory = null!;
    [Inject] readonly AccountLinkPanel.Factory accountLinkFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    /// <summary>
    /// Null when no server address is bound, which is treated like a server outside the game.
    /// </summary>
    [InjectOptional] readonly ServerAddress? server;

    Routine? copiedNotice;

    public void OpenPassword() => OpenInFront(passwordFactory.Create(onClose: EndDive));
    public void OpenAccountLink() => OpenInFront(accountLinkFactory.Create(onClose: EndDive));

    public void CopyIdentifier()
    {
        // Copies what the label shows, so the label has to hold the bare ID, without a prefix or
        // spacing.
        World.Device.CopyText(accountIdentifierText.Text);
        // Without this, a second tap after 1 second would let the first notice restore the caption
        // half a second later, before the new notice has had its 1.5 seconds.
        StopRoutine(copiedNotice);
        StartRoutine(ref copiedNotice, ShowCopiedNotice());
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        // Restores the caption in case the panel was closed while it still showed the copied
        // notice.
        ShowIdentifierTitle();
        accountIdentifierText.Text = credentials.StoredUserID ?? "";
        UpdateSecure();
    }

    IEnumerator ShowCopiedNotice()
    {
        accountIdentifierTitle.Text = UIText.Online("panel_cloud_account_copied").Localize(localizationHelper);
        yield return new WaitRealSeconds(1.5f);
        ShowIdentifierTitle();
    }

    void ShowIdentifierTitle() => accountIdentifierTitle.Text = UIText.Online("panel_cloud_account_id").Localize(localizationHelper);

    /// <summary>Shows whether the account is secured with a password.</summary>
    void UpdateSecure()
    {
        bool isSecure = profileLinker.IsAccountSecuredWithPassword;
        accountStatusImageSecure.SetActive(isSecure);
        accountStatusImageUnsecure.SetActive(!isSecure);
        accountLinkButton.Object.SetActive(!isSecure);
        // Accounts on the server within the game can't be used on other devices, so the texts about them differ.
        bool isAlone = server is { IsInProcess: true };
        // On the server within the game and without a password, the state is "insecure" and the
        // advice "alone", which gives the keys panel_cloud_account_alone_insecure_title and
        // panel_cloud_account_alone_warning_long. Elsewhere a secured account gets
        // panel_cloud_account_secure_title and panel_cloud_account_secure_warning_long. The keys
        // are put together here, so a search for a full key won't find this use.
        string state = isSecure ? "secure" : "insecure", advice = isAlone ? "alone" : state;
        accountStatusTitle.Text = UIText.Online($"panel_cloud_account_{(isAlone ? "alone_" : "")}{state}_title").Localize(localizationHelper);
        accountStatusText.Text = UIText.Online($"panel_cloud_account_{advice}_warning_long").Localize(localizationHelper);
        passwordText.Text = UIText.Online(isSecure ? "panel_cloud_account_secure_password_button" : "panel_cloud_account_insecure_password_button").Localize(localizationHelper);
    }

    public sealed class Factory(DepthPanelServices services) : Factory<CloudAccountPanel>(services, Template)
    {
        public CloudAccountPanel Create(Action onClose) => Open(onClose);
    }
}
