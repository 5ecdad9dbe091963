/*
 * Turns two text fields into a request to switch accounts. AttemptLogin, reached from the login
 * button or by submitting the password, sends the request through IUserProfileLinker, passes it to
 * OnlineSyncPanel, and lets the result pick one of three modals. Confirming the success modal
 * fires the signal that requests a restart. The screens that hold these fields call Clear when
 * they open and when they close.
 */
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Game.Online;

namespace Vell.Game.Menu;

/// <summary>The fields with which players log in to an account from another device. It replaces this device's account.</summary>
public sealed class AccountLogin : Component
{
    [Authored] public TextField accountInputField = null!;
    [Authored] public TextField passwordInputField = null!;

    [Inject] readonly IUserProfileLinker profileLinker = null!;
    [Inject] readonly OnlineSyncPanel syncPanel = null!;
    [Inject] readonly OnlineGameModal.Factory modalFactory = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>
    /// Empties both fields, so that no password is left in them between two visits.
    /// </summary>
    public void Clear() => accountInputField.Text = passwordInputField.Text = "";

    public void AttemptLogin()
    {
        // The ID may be typed in lower case or with spaces around it: " ab12 " is sent as "AB12".
        // The password is sent exactly as typed.
        var linkRequest = profileLinker.LinkToExistingAccount(accountInputField.Text.Trim().ToUpperInvariant(), passwordInputField.Text);
        syncPanel.RequestPanelForPromise(linkRequest);
        linkRequest.Fail(_ => ShowFailure()).Done(response =>
        {
            if (response.Result == LinkAccountResult.Success) ShowSuccess();
            else if (response.Result == LinkAccountResult.InvalidCredentials) ShowInvalidCredentials();
            else ShowFailure();
        });
    }

    protected override void Start()
    {
        accountInputField.OnSubmit += _ => passwordInputField.BeginEdit();
        passwordInputField.OnSubmit += _ => AttemptLogin();
    }

    void ShowSuccess() => modalFactory.Create(new()
    {
        title = Text("modal_online_account_link_success"),
        message = Text("modal_online_account_link_description"),
        secondaryMessage = Text("modal_online_restart_description"),
        confirm = Text("modal_online_restart_confirm"),
        actionConfirm = signalBus.Fire<RequestRestartGameSignal>,
    });

    void ShowInvalidCredentials() => modalFactory.Create(new()
    {
        title = Text("modal_online_credential_error_title"),
        message = Text("modal_online_credential_invalid_description1"),
        secondaryMessage = Text("modal_online_credential_invalid_description2"),
        confirm = Text("modal_online_credential_invalid_button"),
    });

    /// <summary>
    /// Serves a failed request as well as each result other than success and invalid credentials,
    /// so a new LinkAccountResult value would end up here too.
    /// </summary>
    void ShowFailure() => modalFactory.Create(new()
    {
        title = Text("modal_online_credential_error_title"),
        message = Text("panel_cloud_account_link_failed"),
        confirm = Text("modal_online_credential_invalid_button"),
    });

    string Text(string key) => UIText.Online(key).Localize(localizationHelper);
}
