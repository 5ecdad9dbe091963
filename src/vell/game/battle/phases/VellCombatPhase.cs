namespace Vell.Game.Battle;

public enum VellCombatPhase
{
    Intro = 0,
    AlienSelection = 1,
    Combat = 2,
    Result = 3,

    /// <summary>Before anything has begun.</summary>
    None = 4,

    /// <summary>Between <see cref="Intro"/> and <see cref="AlienSelection"/>.</summary>
    PreAlienSelection = 5,
}
