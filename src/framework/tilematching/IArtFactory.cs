namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public interface IArtFactory : IFactory<Transform, SceneObject>;
