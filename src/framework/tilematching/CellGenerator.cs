namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

// These types belong to the public API, but do nothing.

public interface ICellGenerator
{
    SceneObject GenerateCellBack(CellType cellType);
}

public sealed class CellGenerator : Component;
