namespace Vell.Game.WorldMap;

public interface IWorldMapDragHandler
{
    /// <summary>A finger that came down on something of the map drags the map from now on.</summary>
    void HandleGUITouch(PointerEvent eventData);
}
