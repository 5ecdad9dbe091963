namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Creates the art behind the tile of a cell.</summary>
public interface IArtFactory : IFactory<Transform, SceneObject>;
