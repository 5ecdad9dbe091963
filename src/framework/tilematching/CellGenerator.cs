namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public interface ICellGenerator
{
    SceneObject GenerateCellBack(CellType cellType);
}

public sealed class CellGenerator : Component;
