namespace Kestra.Vantrel.Ads;

/// <summary>The account with the ad network. Its file is added only to builds that have an account, and is never checked in.</summary>
public sealed class AdMobSettings : Asset, IAdmobPlacementMapper, IAdmobConfigurator
{
    public const string ResourcePath = "AdMob";

    public readonly record struct Unit(string Placement, string AdUnitId);

    public List<Unit> AdUnits = [];

    /// <summary>IDs of devices that receive test advertisements.</summary>
    public List<string> TestDevices = [];

    [Authored] public bool DisableAds { get; init; }

    /// <summary>Whether all placements are preloaded at startup, instead of only on request.</summary>
    [Authored] public bool PreloadOnStart { get; init; }

    public IEnumerable<string> AllPlacements => AdUnits.Select(static unit => unit.Placement);

    // For an unknown placement, Find returns the struct's default, whose ID is null.
    public string? AdUnitIdForPlacement(string placement) => AdUnits.Find(unit => unit.Placement == placement).AdUnitId;
}
