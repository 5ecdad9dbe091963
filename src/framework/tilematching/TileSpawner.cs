namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Belongs to the public API, but does nothing, and the game doesn't use it.</summary>
public sealed class TileSpawner;
