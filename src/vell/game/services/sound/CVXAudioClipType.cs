namespace Vell.Game.Services;

/// <summary>The mixer group that a sound belongs to.</summary>
public enum CVXAudioClipType
{
    Gameplay = 0,
    Menu = 1,

    /// <summary>The short clip of a great moment.</summary>
    Stinger = 2,

    /// <summary>The less important sounds of a battle, such as those of the board.</summary>
    GameplayPassive = 3,
}
