/*
 * Shows an error with a single button that runs the caller's action and then closes the window.
 * The factory sets the texts and the action before it opens the window.
 */
namespace Vell.Game.Online;

/// <summary>Reports an error from which the game can't recover.</summary>
public sealed class OnlineSyncErrorModal : OnlineModal
{
    internal const string Template = "Prefabs/UI/OnlineSyncErrorModal";

    [Authored] public Label textMessage = null!;
    [Authored] public Label? extraInfo;

    [Inject] readonly UserDebugDetails debugDetails = null!;

    Action? actionOnDismissal;

    public void Confirm()
    {
        // Runs before the closing, unlike in OnlineGameModal. The action may be null, in which
        // case the window just closes.
        CallOnce(ref actionOnDismissal);
        CloseModal();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public OnlineSyncErrorModal Create(string message, Action? actionOnDismissal)
        {
            var modal = instantiator.Copy<OnlineSyncErrorModal>(Template);
            ShowMessage(modal.textMessage, message);
            ShowDetails(modal.extraInfo, modal.debugDetails);
            modal.actionOnDismissal = actionOnDismissal;
            modal.OpenModal();
            return modal;
        }
    }
}
