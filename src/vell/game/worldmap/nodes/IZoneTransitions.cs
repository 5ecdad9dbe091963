namespace Vell.Game.WorldMap;

/// <summary>The transitions between zones.</summary>
public interface IZoneTransitions
{
    /// <summary>Raised when the player can see the zone and use its map.</summary>
    event Action<VellMapZone>? OnTransitionIntoZoneFinished;
}
