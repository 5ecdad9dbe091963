namespace Vell.Game.Scripting;

/// <summary>Opens the web page for this kind of device.</summary>
public sealed class OnActionOpenDeviceSpecificURL : Component, IActionResponder
{
    /// <summary>For devices on which this game doesn't run. Kept because the content has it.</summary>
    [Authored] public string urlApple = "";
    [Authored] internal string urlAndroid = "";

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (urlAndroid.Length > 0) World.Device.OpenPage(urlAndroid);
    }
}
