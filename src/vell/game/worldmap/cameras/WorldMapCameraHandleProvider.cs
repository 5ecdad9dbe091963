namespace Vell.Game.WorldMap;

/// <summary>What the map's cameras can be pointed with.</summary>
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
