/*
 * Shows a message or question with one or two buttons, set up through a Config. The factory copies
 * the template, applies the Config and opens the window. A button or a dismissal goes through
 * Close, which only stores the chosen action and starts the closing; OnFinishCloseModal runs that
 * action at the end.
 */
namespace Vell.Game.Online;

/// <summary>A question or a message. The action of the chosen button runs once the window is closed.</summary>
public sealed class OnlineGameModal : OnlineModal
{
    internal const string Template = "Prefabs/UI/OnlineGameModal";

    [Authored] public Label titleText = null!, introDescription = null!, secondaryDescription = null!, confirmText = null!, cancelText = null!;
    [Authored] public Button cancelButton = null!;
    [Authored] public SceneObject banner = null!, bannerSpacer = null!;

    Action? actionOnConfirm, actionOnCancel, closeAction;

    public sealed record Config
    {
        public string title = "", message = "", secondaryMessage = "", confirm = "", cancel = "";
        /// <summary>
        /// While this is false, a dismissal runs actionConfirm, so callers must expect that action
        /// without a tap on the button.
        /// </summary>
        public bool canCancel;
        public Action? actionConfirm, actionCancel;
        public bool showBanner;
    }

    public void Confirm() => Close(actionOnConfirm);
    public void Cancel() => Close(actionOnCancel);

    /// <summary>If there is only one button, dismissing the window has the same effect as that button.</summary>
    protected override void Dismiss() => Close(cancelButton.Object.IsActive ? actionOnCancel : actionOnConfirm);

    protected override void OnFinishCloseModal(PanelDeactivationContext context)
    {
        // Has to come before the base method, which destroys this object.
        closeAction?.Invoke();
        base.OnFinishCloseModal(context);
    }

    void Configure(Config config)
    {
        (titleText.Text, introDescription.Text, secondaryDescription.Text) = (config.title, config.message, config.secondaryMessage);
        (confirmText.Text, cancelText.Text) = (config.confirm, config.cancel);
        secondaryDescription.Object.SetActive(config.secondaryMessage.Length > 0);
        // Dismiss reads this active state to choose its action, so it decides more than what is
        // visible.
        cancelButton.Object.SetActive(config.canCancel);
        banner.SetActive(config.showBanner);
        bannerSpacer.SetActive(config.showBanner);
        (actionOnConfirm, actionOnCancel) = (config.actionConfirm, config.actionCancel);
    }

    void Close(Action? action)
    {
        // CloseModal ignores a second call by itself, but without this check a late tap would
        // still replace the action that was chosen first.
        if (IsClosing) return;
        closeAction = action;
        CloseModal();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public OnlineGameModal Create(Config config)
        {
            var modal = instantiator.Copy<OnlineGameModal>(Template);
            modal.Configure(config);
            modal.OpenModal();
            return modal;
        }
    }
}
