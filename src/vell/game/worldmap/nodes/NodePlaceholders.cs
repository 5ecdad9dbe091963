namespace Vell.Game.WorldMap;

// Not used by the game, which reads the galaxy's files: these components are for laying out a galaxy in a scene.

public sealed class GRBPlaceholderMapZone : Component
{
    [Authored] public WorldMapZoneScriptable zoneData = null!;
}

public abstract class GRBPlaceholderMapNodeBase : Component
{
    public abstract string Id { get; }

    /// <summary>The closest parent zone, cached on first use.</summary>
    public GRBPlaceholderMapZone? ParentZone => field ??= GetInParents<GRBPlaceholderMapZone>(includeInactive: true);
}

public sealed class GRBPlaceholderMapNodeEncounter : GRBPlaceholderMapNodeBase
{
    [Authored] public WorldMapNodeEncounterScriptable encounterData = null!;

    public WorldMapNodeEncounterScriptable EncounterData => encounterData;
    public override string Id => encounterData.Id;
}
