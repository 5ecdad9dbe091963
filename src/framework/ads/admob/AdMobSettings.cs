namespace Kestra.Vantrel.Ads;

/// <summary>The account with the network. The file comes with the builds that have one and is never among the sources.</summary>
public sealed class AdMobSettings : Asset, IAdmobPlacementMapper, IAdmobConfigurator
{
    public const string ResourcePath = "AdMob";

    public readonly record struct Unit(string Placement, string AdUnitId);

    public List<Unit> AdUnits = [];

    /// <summary>Devices that get trial advertisements.</summary>
    public List<string> TestDevices = [];

    [Authored] public bool DisableAds { get; init; }

    /// <summary>Otherwise each placement is loaded when the game first gets near it.</summary>
    [Authored] public bool PreloadOnStart { get; init; }

    public IEnumerable<string> AllPlacements => AdUnits.Select(static unit => unit.Placement);

    public string? AdUnitIdForPlacement(string placement) => AdUnits.Find(unit => unit.Placement == placement).AdUnitId;
}
