namespace Vell.Game.Services;

/// <summary>The mixer group that a sound belongs to.</summary>
public enum CVXAudioClipType
{
    Gameplay = 0,
    Menu = 1,
    Stinger = 2,
    GameplayPassive = 3,
}
