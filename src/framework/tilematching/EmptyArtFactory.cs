/*
 * Satisfies IArtFactory with a new object under the parent, adding no art itself.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Not used by the game.</summary>
public sealed class EmptyArtFactory(Instantiator instantiator) : IArtFactory
{
    public SceneObject Create(Transform parent) => instantiator.CreateObject("EmptyArtGO", parent);
}
