namespace Vell.Game.WorldMap;

public interface IWorldMapDragHandler
{
    /// <summary>Makes the finger that came down on a part of the map drag the map from now on.</summary>
    void HandleGUITouch(PointerEvent eventData);
}
