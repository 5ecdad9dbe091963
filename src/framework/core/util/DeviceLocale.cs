namespace Kestra.Vantrel;

/// <summary>The region that the device is set to.</summary>
public class DeviceLocale(string? isoCountryCode)
{
    public string? IsoCountryCode { get; set; } = isoCountryCode;
}
