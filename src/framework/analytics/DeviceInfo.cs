using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>Describes the device for support and statistics. All values are read when the object is created.</summary>
public sealed partial class DeviceInfo
{
    public enum DeviceType
    {
        MobilePhone,
        MobileTablet,
        PC,
        Unknown,
    }

    public const float MaxPhoneSizeInches = 6;

    public string Model { get; } = $"Desktop {RuntimeInformation.OSArchitecture}";
    public string OperatingSystem { get; } =
        System.OperatingSystem.IsWindows() ? "Windows" : System.OperatingSystem.IsMacOS() ? "MacOS" : "Linux";
    public string OperatingSystemVersion { get; } = VersionIn(RuntimeInformation.OSDescription);

    /// <summary>The screen's diagonal. 0 if its pixel density is unknown.</summary>
    public float ScreenSizeInInches { get; } = World.HasCurrent ? DiagonalInInches(World.Current.Screen) : 0;
    public int ScreenWidthInPixels { get; } = World.HasCurrent ? World.Current.Screen.Width : 0;
    public DeviceType Type => TypeOf(OperatingSystem, ScreenSizeInInches);

    internal static string VersionIn(string description) => Version().Match(description) is { Success: true } version ? version.Value : "unknown";

    internal static DeviceType TypeOf(string operatingSystem, float inches) => operatingSystem switch
    {
        "Windows" or "MacOS" or "Linux" => DeviceType.PC,
        "Android" or "iOS" => inches > MaxPhoneSizeInches ? DeviceType.MobileTablet : DeviceType.MobilePhone,
        _ => DeviceType.Unknown,
    };

    static float DiagonalInInches(ScreenInfo screen) =>
        screen.DotsPerInch > 0 ? new Vector2(screen.Width, screen.Height).Length() / screen.DotsPerInch : 0;

    // Inside the brackets, | stands for itself, which makes no difference: no system's description contains one.
    [GeneratedRegex(@"[\d|.]+")]
    private static partial Regex Version();
}
