namespace Vell.Game.WorldMap;

/// <summary>The part of the game in which a battle was started.</summary>
public enum GameMode
{
    /// <summary>None of the others, such as a debug page.</summary>
    AdHoc,
    WorldMapStory,

    /// <summary>A galaxy that is only open for a limited time.</summary>
    WorldMapEvent,
    QuickPlay,

    /// <summary>The circus, a galaxy that is newly generated every few days.</summary>
    HeroMode,
}
