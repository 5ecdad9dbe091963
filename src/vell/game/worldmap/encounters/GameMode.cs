namespace Vell.Game.WorldMap;

/// <summary>The part of the game in which a battle was started.</summary>
public enum GameMode
{
    AdHoc,
    WorldMapStory,
    WorldMapEvent,
    QuickPlay,
    HeroMode,
}
