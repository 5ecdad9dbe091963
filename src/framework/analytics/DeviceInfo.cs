using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>The device as support and statistics know it.</summary>
public sealed partial class DeviceInfo
{
    public string Model { get; } = $"Desktop {RuntimeInformation.OSArchitecture}";
    public string OperatingSystem { get; } =
        System.OperatingSystem.IsWindows() ? "Windows" : System.OperatingSystem.IsMacOS() ? "MacOS" : "Linux";
    public string OperatingSystemVersion { get; } =
        FirstNumber().Match(RuntimeInformation.OSDescription) is { Success: true } version ? version.Value : "unknown";

    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex FirstNumber();
}
