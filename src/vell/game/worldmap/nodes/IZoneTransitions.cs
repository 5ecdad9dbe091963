namespace Vell.Game.WorldMap;

/// <summary>The journeys from zone to zone.</summary>
public interface IZoneTransitions
{
    event Action<VellMapZone>? OnTransitionIntoZoneFinished;
}
