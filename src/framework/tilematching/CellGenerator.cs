namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Not used by the game.</summary>
public interface ICellGenerator
{
    SceneObject GenerateCellBack(CellType cellType);
}

/// <summary>Does nothing.</summary>
public sealed class CellGenerator : Component;
