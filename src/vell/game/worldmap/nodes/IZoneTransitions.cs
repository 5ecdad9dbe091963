namespace Vell.Game.WorldMap;

/// <summary>The transitions between zones.</summary>
public interface IZoneTransitions
{
    event Action<VellMapZone>? OnTransitionIntoZoneFinished;
}
