namespace Vell.Game.WorldMap;

/// <summary>The components that control the map's cameras.</summary>
public interface IWorldMapCameraHandleProvider
{
    WorldMapPlanetaryCamera PlanetaryCameraHandle { get; }

    /// <summary>Active while a node is selected.</summary>
    WorldMapPlanetaryCamera PlanetaryFocusCameraHandle { get; }
    InteractiveCamera NodeCameraHandle { get; }
}

/// <inheritdoc cref="IWorldMapCameraHandleProvider"/>
public sealed class WorldMapCameraHandleProvider : IWorldMapCameraHandleProvider
{
    public required WorldMapPlanetaryCamera PlanetaryCameraHandle { get; set; }
    public required WorldMapPlanetaryCamera PlanetaryFocusCameraHandle { get; set; }
    public required InteractiveCamera NodeCameraHandle { get; set; }
}
