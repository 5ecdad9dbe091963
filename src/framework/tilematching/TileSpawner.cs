namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public sealed class TileSpawner;
