namespace Vell.Framework.Data;

/// <summary>Returns the platform's name as it is used in content URLs and server requests.</summary>
public static class ApplicationPlatformProvider
{
    public static string? GetCurrentPlatformName() => GetPlatformName(PlatformSettings.Current.platform);

    /// <summary>Null if the servers don't support the platform. Linux and the authoring tools, called editors, use the content made for Android.</summary>
    public static string? GetPlatformName(DevicePlatform platform) => platform switch
    {
        DevicePlatform.MacEditor or DevicePlatform.WindowsEditor or DevicePlatform.LinuxEditor => "Android",
        DevicePlatform.Android or DevicePlatform.Linux => "Android",
        DevicePlatform.Mac => "OSX",
        DevicePlatform.Windows => "Windows",
        DevicePlatform.IPhone => "iOS",
        DevicePlatform.WebGL => "WebGL",
        _ => null,
    };
}
