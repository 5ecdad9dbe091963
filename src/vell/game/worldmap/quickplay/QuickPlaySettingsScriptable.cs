namespace Vell.Game.WorldMap;

public sealed class QuickPlaySettingsScriptable : Asset
{
    /// <summary>In the order they are shown.</summary>
    public QuickPlayEncounterScriptable[] encounterSlots = [];

    /// <summary>Has no effect: each slot has a pool of its own.</summary>
    public CombatEnvironmentPoolScriptable? environmentPool;
    public float firstTimeRewardExpMultiplier = 1;

    /// <summary>The node that unlocks quick play.</summary>
    public WorldMapNodeUrl quickPlayUnlockedAfterUrl;
}
