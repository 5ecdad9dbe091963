using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Shows one text over everything else until the player dismisses it.</summary>
[CallbackOrder(Frame = -900)]
public sealed class MessageModal : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/MessageModal";

    [Authored] public Animator panelAnimator = null!;
    [Authored] public Label modalMessage = null!;
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly CameraDepthSorter depthManager = null!;
    [InjectOptional] readonly BackButtonController? backButtonController;

    ILens? backButtonHideLens;
    Routine? exitSequence;

    public void OpenModal(string withMessage)
    {
        depthHandler.Layer = depthManager.GetCurrentMaxLayer(false) + 1;
        modalMessage.Text = withMessage;
        panelAnimator.SetBool(MenuModal.IsOpen, true);
        if (backButtonController.IsAlive()) backButtonHideLens ??= backButtonController.RequestHiddenLens();
    }

    public void Exit()
    {
        if (exitSequence is not { IsRunning: true }) StartRoutine(ref exitSequence, ExitOverFrames());
    }

    protected override void Frame()
    {
        // What lies below must not hear it: its way back is free from now on.
        if (panelAnimator.GetBool(MenuModal.IsOpen) && World.Input.KeysPressed.Remove(Key.Escape)) Exit();
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref backButtonHideLens);

    IEnumerator ExitOverFrames()
    {
        LensUtilities.FlushLens(ref backButtonHideLens);
        panelAnimator.SetBool(MenuModal.IsOpen, false);
        do yield return null;
        while (!panelAnimator.IsInState(MenuModal.Closed) || panelAnimator.IsInTransition());
        pool.Release(this);
    }

    /// <summary>Makes open modals; those that are dismissed are used again.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
    {
        public MessageModal Create(string withMessage)
        {
            var modal = pool.Claim(() => instantiator.Copy<MessageModal>(Template), poolRoot, Vector3.Zero);
            modal.OpenModal(withMessage);
            modal.Transform.SetParent(null, keepWorldPlace: false);
            return modal;
        }
    }
}
