/*
 * Opens the authored address through the device when dispatched, and does nothing if it is empty.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionOpenURL : Component, IActionResponder
{
    [Authored] internal string url = "";

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (url.Length > 0) World.Device.OpenPage(url);
    }
}
