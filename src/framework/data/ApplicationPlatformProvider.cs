namespace Vell.Framework.Data;

/// <summary>The platform in the words of content addresses and server requests.</summary>
public static class ApplicationPlatformProvider
{
    public static string? GetCurrentPlatformName() => GetPlatformName(PlatformSettings.Current.platform);

    /// <summary>Null for a platform that the servers have no word for. Linux shares the content made for Android.</summary>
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
