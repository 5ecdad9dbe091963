namespace Vell.Game.Menu;

/// <summary>Asks before the game ends.</summary>
public sealed class LeaveGameModal : MenuModal
{
    internal const string Template = "Prefabs/UI/LeaveGameModal";

    [Authored] public CameraDepthSorterCanvas depthHandler = null!;

    [Inject] readonly CameraDepthSorter depthManager = null!;

    public override void OpenModal()
    {
        depthHandler.Layer = depthManager.GetCurrentMaxLayer(false) + 1;
        base.OpenModal();
    }

    public void Leave() => World.Leave();

    protected override void Frame()
    {
        if (World.Input.KeysPressed.Contains(Key.Escape) && ModalFullyOpen) CloseModal();
    }
}
