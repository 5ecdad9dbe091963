namespace Vell.Game.WorldMap;

/// <summary>Settings of the circus, a galaxy that is newly generated for each player every few days.</summary>
public sealed class HeroModeWorldMapGalaxyScriptable : Asset
{
    [Authored] internal string galaxyId = "";
    [Authored] public string LocalizedId { get; init; } = "";
    [Authored] public int NumberOfDaysActive { get; init; }

    /// <summary>The dialogue of the very first node.</summary>
    [Authored] public string IntroductionDialogueId { get; init; } = "";
    [Authored] public HeroModeZoneGenerationScriptable[] ZoneInfos { get; init; } = [];

    public string GalaxyId => WorldMapData.NameOrUnidentified(galaxyId);

    /// <summary>Always null: each player's circus ends at another time, which <see cref="VellHeroModeManager"/> knows.</summary>
    public DateTime? ExpiryDate => null;
    public bool HasExpiryDate => false;
    public bool SaveDataExpiresWithAssetBundle => false;
}
