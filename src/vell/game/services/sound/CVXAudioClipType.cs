namespace Vell.Game.Services;

/// <summary>Where a sound goes in the mixer.</summary>
public enum CVXAudioClipType
{
    Gameplay = 0,
    Menu = 1,
    Stinger = 2,
    GameplayPassive = 3,
}
