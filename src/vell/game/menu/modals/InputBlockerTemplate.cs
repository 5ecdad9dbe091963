/*
 * Builds the touch blocker: its touch area starts inactive on a child, so the overlay on the root
 * stays active and can switch it on.
 */
namespace Vell.Game.Menu;

static class InputBlockerTemplate
{
    [Template("Prefabs/UI/InputBlockingOverlay")]
    static void InputBlocker(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Blocker);
        node.Add<CameraDepthSorterCanvas>(canvas => canvas.countsAsLayerable = false);
        var blocker = node.Child("Blocker", active: false).Fill();
        blocker.Add<TouchArea>();
        node.Add<InputBlockingOverlay>(overlay => overlay.blockingObject = blocker.Object);
    }
}
