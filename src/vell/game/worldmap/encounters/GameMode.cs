namespace Vell.Game.WorldMap;

/// <summary>Where a battle is fought from.</summary>
public enum GameMode
{
    AdHoc,
    WorldMapStory,
    WorldMapEvent,
    QuickPlay,
    HeroMode,
}
