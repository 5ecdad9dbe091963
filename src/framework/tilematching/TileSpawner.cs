namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Not used by the game.</summary>
public sealed class TileSpawner;
