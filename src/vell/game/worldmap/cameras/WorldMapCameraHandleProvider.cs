namespace Vell.Game.WorldMap;

/// <summary>The handles of the map's cameras: views that a camera shows while the handle is active.</summary>
public interface IWorldMapCameraHandleProvider
{
    /// <summary>The usual view of the planet.</summary>
    WorldMapPlanetaryCamera PlanetaryCameraHandle { get; }

    /// <summary>The view of the planet while a node is selected, in which it is smaller and higher.</summary>
    WorldMapPlanetaryCamera PlanetaryFocusCameraHandle { get; }

    /// <summary>The view of the nodes. It moves along their path when the player scrolls.</summary>
    InteractiveCamera NodeCameraHandle { get; }
}

/// <inheritdoc cref="IWorldMapCameraHandleProvider"/>
public sealed class WorldMapCameraHandleProvider : IWorldMapCameraHandleProvider
{
    public required WorldMapPlanetaryCamera PlanetaryCameraHandle { get; set; }
    public required WorldMapPlanetaryCamera PlanetaryFocusCameraHandle { get; set; }
    public required InteractiveCamera NodeCameraHandle { get; set; }
}
