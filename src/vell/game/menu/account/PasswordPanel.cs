/*
 * Takes a new password in two fields and sends it through profileLinker once the player confirms.
 * Changes to either field run UpdateValidation, which merely sets the hint; VerifyPasswordValid is
 * the rule that the button receives for an attempt and that ConfirmPasswordChange repeats. The
 * promise in the ConfirmResult tells the button how the request ended, and the panel goes back
 * when the button reports SUCCESS. The button exists from BeforeActivation to AfterInactivation,
 * while the field handlers are added once in Initialized and outlive it.
 */
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Online;
using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>Sets the password with which the account can be taken to another device.</summary>
public sealed class PasswordPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/PasswordPanel";

    static readonly Color matchColor = Color.FromHex("#8CF5DF");

    [Authored] public Label descriptionText = null!;
    [Authored] public Label matchText = null!;
    [Authored] public TextField passwordInputField1 = null!;
    [Authored] public TextField passwordInputField2 = null!;
    [Authored] public UIRect confirmButtonArea = null!;
    /// <summary>
    /// Counted as string.Length does, in UTF-16 units, so an emoji can count as two.
    /// </summary>
    [Authored] public int minimumPasswordLength = 6;

    [Inject] readonly IUserProfileLinker profileLinker = null!;
    [Inject] readonly OnlineSyncPanel syncPanel = null!;
    [Inject] readonly MessageModal.Factory messageFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory confirmButtonFactory = null!;
    [InjectOptional] readonly ServerAddress? server;

    ConfirmableCurrencyPurchaseButton? confirmButton;

    /// <summary>
    /// Returns before the request has an answer. The result carries passwordSaved, which resolves
    /// for Success and is rejected for other results or a failed promise. If the check fails,
    /// nothing is sent and the result has no promise.
    /// </summary>
    public ConfirmResult ConfirmPasswordChange()
    {
        // The fields may have changed since the player was asked to confirm.
        if (!VerifyPasswordValid()) return new(IsConfirmed: false);
        var passwordSaved = new Deferred();
        var request = profileLinker.ChangePassword(passwordInputField1.Text);
        syncPanel.RequestPanelForPromise(request);
        // Fail handles a request that brought no response, Done a response that may itself report
        // an error. Both must settle passwordSaved, or the button would wait without end.
        request.Fail(_ => ReportFailure("Requested returned a failed promise")).Done(response =>
        {
            if (response.Result == ChangePasswordResult.Success) passwordSaved.Resolve();
            else ReportFailure(response.Result == ChangePasswordResult.ChangePasswordRequestError
                ? "Requested returned a request error" : "Requested returned an unrecoverable system error");
        });
        return new(IsConfirmed: true, passwordSaved);

        void ReportFailure(string reason)
        {
            passwordSaved.Reject(new(reason));
            // Despite its key, the text doesn't mention a link: it suits any failure.
            messageFactory.Create(Text("panel_cloud_account_link_failed"));
        }
    }

    protected override void Initialized()
    {
        base.Initialized();
        passwordInputField1.OnChanged += _ => UpdateValidation();
        passwordInputField2.OnChanged += _ => UpdateValidation();
        passwordInputField1.OnSubmit += _ => passwordInputField2.BeginEdit();
        passwordInputField2.OnSubmit += _ =>
        {
            // The button asks whether the player is sure, which another Enter confirms. Editing continues before the click, because it must end as soon as
            // the password is being saved.
            passwordInputField2.BeginEdit();
            // Null while the panel has no button, in which case submitting does nothing more.
            confirmButton?.ClickButton();
        };
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        confirmButton = confirmButtonFactory.Create(new()
        {
            Purpose = Text("panel_password_confirm"),
            // No price: a password is free.
            Text = Observable.Return<string?>(""),
            ExecuteOnAttempt = VerifyPasswordValid,
            ExecuteOnConfirm = ConfirmPasswordChange,
        }, confirmButtonArea);
        confirmButton.onFullyEnteredState += GoBackWhenSaved;
        passwordInputField1.Text = passwordInputField2.Text = "";
        string state = profileLinker.IsAccountSecuredWithPassword ? "secure" : "insecure";
        // An account on the server within the game has no other devices, so the text about those is left out.
        string advice = server is { IsInProcess: true } ? "insecure" : state;
        // The two halves can differ: an account with a password on an in-process server gets
        // description1_secure followed by description2_insecure.
        descriptionText.Text = Text($"panel_cloud_account_password_description1_{state}") + " " + Text($"panel_cloud_account_password_description2_{advice}");
        UpdateValidation();
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        confirmButton?.ReturnToPool();
        // Keeps a late submit from clicking a button that is already back in its pool.
        confirmButton = null;
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        passwordInputField1.Text = passwordInputField2.Text = "";
    }

    bool VerifyPasswordValid() => passwordInputField1.Text.Length >= minimumPasswordLength && passwordInputField1.Text == passwordInputField2.Text;

    void UpdateValidation()
    {
        string first = passwordInputField1.Text, second = passwordInputField2.Text;
        // The first matching case wins, so a half-filled form gets the neutral hint instead of a
        // mismatch. With a minimum of 6, "abc" and "" give enter_long, "abc" and "abd"
        // enter_mismatch, "abc" twice length, and "abcdef" twice enter_match. For a minimum of at
        // least 1, enter_match appears exactly when VerifyPasswordValid is true; keep the two in
        // step.
        var (key, color) = first.Length == 0 || second.Length == 0 ? ("enter_long", Palette.PaleLilac)
            : first != second ? ("enter_mismatch", Palette.LightCoral)
            : first.Length < minimumPasswordLength ? ("length", Palette.LightCoral) : ("enter_match", matchColor);
        matchText.Text = Text("panel_cloud_account_password_" + key);
        matchText.Color = color;
    }

    void GoBackWhenSaved(ConfirmableCurrencyPurchaseButton.ConfirmableButtonState state)
    {
        // Other states leave the panel open.
        if (state == ConfirmableCurrencyPurchaseButton.ConfirmableButtonState.SUCCESS) GoBack();
    }

    string Text(string key) => UIText.Online(key).Localize(localizationHelper);

    public sealed class Factory(DepthPanelServices services) : Factory<PasswordPanel>(services, Template)
    {
        public PasswordPanel Create(Action onClose) => Open(onClose);
    }
}
