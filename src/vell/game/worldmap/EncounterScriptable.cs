namespace Vell.Game.WorldMap;

/// <summary>What assets that describe a bout may have in common.</summary>
public abstract class EncounterScriptable : Asset;
