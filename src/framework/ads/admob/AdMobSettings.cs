namespace Kestra.Vantrel.Ads;

/// <summary>The account with the network. The file comes with the builds that have one and is never among the sources.</summary>
public sealed class AdMobSettings : Asset
{
    public const string ResourcePath = "AdMob";

    public readonly record struct Unit(string Placement, string AdUnitId);

    public List<Unit> AdUnits = [];

    /// <summary>Devices that get trial advertisements.</summary>
    public List<string> TestDevices = [];

    /// <summary>Null when nothing is booked there.</summary>
    public string? AdUnitIdForPlacement(string placement) => AdUnits.Find(unit => unit.Placement == placement).AdUnitId;
}
