/*
 * Asks a yes-or-no question about a failed request and passes the answer to a callback. The
 * factory fills in the message and the support details before it opens the window, and both
 * buttons end in Answer.
 */
namespace Vell.Game.Online;

/// <summary>Asks whether to retry a failed request.</summary>
public sealed class OnlineRetryModal : OnlineModal
{
    internal const string Template = "Prefabs/UI/OnlineRetryModal";

    [Authored] public Label textMessage = null!;
    [Authored] public Label? extraInfo;

    [Inject] readonly UserDebugDetails debugDetails = null!;

    Action<bool>? actionOnDismissal;

    public void Yes() => Answer(true);
    public void No() => Answer(false);

    void Answer(bool isYes)
    {
        // The field is cleared before the call, so a second tap while the window closes reports
        // nothing. The callback runs before the closing starts.
        var action = actionOnDismissal;
        actionOnDismissal = null;
        action?.Invoke(isYes);
        CloseModal();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        /// <param name="actionOnDismissal">Receives whether the player wants to retry.</param>
        public OnlineRetryModal Create(string message, Action<bool> actionOnDismissal)
        {
            var modal = instantiator.Copy<OnlineRetryModal>(Template);
            ShowMessage(modal.textMessage, message);
            ShowDetails(modal.extraInfo, modal.debugDetails);
            modal.actionOnDismissal = actionOnDismissal;
            modal.OpenModal();
            return modal;
        }
    }
}
