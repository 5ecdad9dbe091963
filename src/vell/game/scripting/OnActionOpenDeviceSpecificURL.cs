namespace Vell.Game.Scripting;

/// <summary>Opens the page for this kind of device.</summary>
public sealed class OnActionOpenDeviceSpecificURL : Component, IActionResponder
{
    /// <summary>For devices that this program isn't made for; kept with the content.</summary>
    [Authored] public string urlApple = "";
    [Authored] internal string urlAndroid = "";

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (urlAndroid.Length > 0) World.Device.OpenPage(urlAndroid);
    }
}
