namespace Vell.Game.Menu;

/// <summary>A window that opens in front of everything there is at that moment; Escape closes it.</summary>
public abstract class FrontModal : MenuModal
{
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;

    [Inject] readonly CameraDepthSorter depthManager = null!;

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        depthHandler.Layer = depthManager.GetCurrentMaxLayer(false) + 1;
        base.OnBeginOpenModal(context);
    }

    protected override void Frame()
    {
        if (World.Input.KeysPressed.Contains(Key.Escape) && ModalFullyOpen) CloseModal();
    }
}
