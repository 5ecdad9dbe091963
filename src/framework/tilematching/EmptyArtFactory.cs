namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public sealed class EmptyArtFactory(Instantiator instantiator) : IArtFactory
{
    public SceneObject Create(Transform parent) => instantiator.CreateObject("EmptyArtGO", parent);
}
