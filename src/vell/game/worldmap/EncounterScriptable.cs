namespace Vell.Game.WorldMap;

/// <summary>A common base for assets that describe a battle.</summary>
public abstract class EncounterScriptable : Asset;
