/*
 * Shows one message in a modal that is pooled rather than destroyed. The factory claims a modal,
 * opens it with the text and then detaches it from the pool's root. Exit, reached by button or
 * Escape, plays the closing animation and only then releases the modal.
 */
using System.Collections;
using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Shows one text over everything else until the player dismisses it.</summary>
public sealed class MessageModal : FrontWindow
{
    internal const string Template = "Prefabs/UI/MessageModal";

    [Authored] public Animator panelAnimator = null!;
    [Authored] public Label modalMessage = null!;

    [Inject] readonly PoolingService pool = null!;

    Routine? exitSequence;

    public void OpenModal(string message)
    {
        EnterForeground();
        modalMessage.Text = message;
        panelAnimator.SetBool(MenuModal.IsOpen, true);
    }

    public void Exit()
    {
        // While the closing routine runs, further calls do nothing, so one dismissal can't release
        // the modal twice.
        if (exitSequence is not { IsRunning: true }) StartRoutine(ref exitSequence, ExitOverFrames());
    }

    protected internal override void EscapePressed() => Exit();

    IEnumerator ExitOverFrames()
    {
        panelAnimator.SetBool(MenuModal.IsOpen, false);
        // Yields once before the first check, because the animator may not have reacted to the
        // changed bool yet.
        do yield return null;
        while (!panelAnimator.IsInState(MenuModal.ClosedState) || panelAnimator.IsInTransition());
        pool.Release(this);
    }

    /// <summary>Opens message modals. Those that were dismissed are reused.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
    {
        public MessageModal Create(string message)
        {
            var modal = pool.Claim(() => instantiator.Copy<MessageModal>(Template), poolRoot, Vector3.Zero);
            modal.OpenModal(message);
            modal.Transform.SetParent(null, keepWorldPlace: false);
            return modal;
        }
    }
}
