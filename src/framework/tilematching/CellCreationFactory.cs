namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Makes the cells of a board, with the art behind their tiles.</summary>
public sealed class CellCreationFactory(Instantiator instantiator, IArtFactory cellBackArtFactory)
    : IFactory<Transform, GridCoordinate, float, bool, Cell>
{
    /// <param name="interactable">False for a hole in the board.</param>
    public Cell Create(Transform parent, GridCoordinate cellLocation, float spacing, bool interactable)
    {
        // A preliminary name, which the board replaces with one that contains both coordinates.
        var cellObject = instantiator.CreateObject("Col " + cellLocation.x + " Cell", parent);
        var cell = instantiator.AddComponent<Cell>(cellObject);
        cell.SetupCell(cellLocation, spacing, interactable);
        if (!interactable) return cell;
        var art = cellBackArtFactory.Create(cellObject.Transform).Transform;
        art.Position = cell.Transform.Position;
        art.LocalScale = new(spacing, spacing, 0);
        return cell;
    }
}
