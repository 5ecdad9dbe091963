namespace Vell.Game.WorldMap;

/// <summary>A common base for assets that describe a battle. Not used by the game.</summary>
public abstract class EncounterScriptable : Asset;
