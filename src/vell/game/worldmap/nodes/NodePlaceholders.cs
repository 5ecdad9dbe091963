namespace Vell.Game.WorldMap;

// With these a galaxy is laid out in a scene; the game itself reads its files.

public sealed class GRBPlaceholderMapZone : Component
{
    [Authored] public WorldMapZoneScriptable zoneData = null!;
}

public abstract class GRBPlaceholderMapNodeBase : Component
{
    public abstract string Id { get; }

    /// <summary>The nearest one above, as it was when first asked for.</summary>
    public GRBPlaceholderMapZone? ParentZone => field ??= GetInParents<GRBPlaceholderMapZone>(includeInactive: true);
}

public sealed class GRBPlaceholderMapNodeEncounter : GRBPlaceholderMapNodeBase
{
    [Authored] public WorldMapNodeEncounterScriptable encounterData = null!;

    public WorldMapNodeEncounterScriptable EncounterData => encounterData;
    public override string Id => encounterData.Id;
}
