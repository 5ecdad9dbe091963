using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>The cameras of the map: one each for the screens, the planet and the nodes.</summary>
public interface IWorldMapCameraSourceProvider
{
    Camera UIRawCamera { get; }
    Camera PlanetaryRawCamera { get; }
    Camera NodeRawCamera { get; }
    ICameraHandlerSource PlanetaryHandler { get; }
    ICameraHandlerSource NodeHandler { get; }
}

/// <inheritdoc cref="IWorldMapCameraSourceProvider"/>
public sealed class WorldMapCameraSourceProvider : IWorldMapCameraSourceProvider
{
    public required Camera UIRawCamera { get; set; }
    public required Camera PlanetaryRawCamera { get; set; }
    public required Camera NodeRawCamera { get; set; }
    public required ICameraHandlerSource PlanetaryHandler { get; set; }
    public required ICameraHandlerSource NodeHandler { get; set; }
}
