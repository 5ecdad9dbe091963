/*
 * Lets the player recover from a refused login, either by linking an existing account or by
 * creating a new one. Both ways end in Start, which asks the session manager for a session and
 * settles the injected deferred result. A refusal of the entered credentials settles nothing: it
 * opens a message over this window, and the player can try again.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>
/// Shown when the server refuses this device's account: the player signs in or starts with a new account. Settles the pending promise of the game's
/// start. The old account stays stored until another one replaces it.
/// </summary>
public sealed class OnlineInvalidCredentialsModal : OnlineModal
{
    internal const string Template = "Prefabs/UI/OnlineInvalidCredentialsModal";

    [Authored] public TextField accountInputField = null!, passwordInputField = null!;

    [Inject] readonly OnlineGameModal.Factory onlineGameModalFactory = null!;
    [Inject] readonly IUserProfileStoredCredentials userProfileCredentials = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly OnlineSessionManager _sessionManager = null!;
    [Inject] readonly Deferred<PlayerSessionInitResult> _deferredInitResult = null!;
    [Inject] readonly SecretKeyGenerator _secretKeyGen = null!;

    /// <summary>
    /// True from the start of a request until it succeeds or fails. It is shared by both ways, so
    /// linking and creating an account can't run at the same time.
    /// </summary>
    bool isStarting;

    public void LinkAccount()
    {
        // The ID is normalised before it goes into the key, so " ab12 " and "AB12" give the same
        // key for the same password. The password itself is used exactly as typed.
        string userID = accountInputField.Text.Trim().ToUpperInvariant();
        Start(new(userID, _secretKeyGen.GenerateSecretKeyFromPassword(passwordInputField.Text, userID)));
    }

    /// <summary>
    /// This window stays open behind the question. Cancelling has no action, so it just leads back
    /// to the form.
    /// </summary>
    public void NewAccount() => onlineGameModalFactory.Create(new()
    {
        title = Text("modal_online_credential_error_new"),
        message = Text("modal_online_new_account_description"),
        confirm = Text("modal_online_new_account_confirm"),
        cancel = Text("modal_online_cancel"),
        canCancel = true,
        actionConfirm = () => Start(null),
    });

    protected override void Initialized()
    {
        base.Initialized();
        accountInputField.OnSubmit += _ => passwordInputField.BeginEdit();
        passwordInputField.OnSubmit += _ => LinkAccount();
    }

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        base.OnBeginOpenModal(context);
        if (userProfileCredentials.HasStoredCredentials) accountInputField.Text = userProfileCredentials.StoredUserID!;
    }

    /// <param name="link">Null to create a new account.</param>
    void Start(StartSessionLinkToExistingAccount? link)
    {
        if (isStarting) return;
        isStarting = true;
        _sessionManager.StartNewSession(link, asNewPlayer: link == null)
            .Always(() => isStarting = false)
            .Done(session =>
            {
                // The promise is settled before the closing, and does not depend on it: CloseModal
                // does nothing if the window is already destroyed.
                _deferredInitResult.Resolve(session);
                CloseModal();
            })
            .Fail(error =>
            {
                // Only this error keeps the window open and the promise pending. Any other one is
                // passed on to whoever waits for the session.
                if (error is SessionInitInvalidCredentialsException) ShowRefusal();
                else
                {
                    _deferredInitResult.Reject(error);
                    CloseModal();
                }
            });
    }

    /// <summary>
    /// canCancel stays false and no action is given, so the button and a dismissal both merely
    /// return to the form.
    /// </summary>
    void ShowRefusal() => onlineGameModalFactory.Create(new()
    {
        title = Text("modal_online_credential_error_title"),
        message = Text("modal_online_credential_invalid_description1"),
        secondaryMessage = Text("modal_online_credential_invalid_description2"),
        confirm = Text("modal_online_credential_invalid_button"),
    });

    string Text(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.online));

    public sealed class Factory(Instantiator instantiator)
    {
        public OnlineInvalidCredentialsModal Create()
        {
            var modal = instantiator.Copy<OnlineInvalidCredentialsModal>(Template);
            modal.OpenModal();
            return modal;
        }
    }
}
