namespace Vell.Arena;

/// <summary>The time that the player has on the board. Times are in seconds, and bonuses in fractions of the whole time.</summary>
public sealed class CharacterTurnControllerSettings
{
    public float TimerTime { get; init; } = 4;

    /// <summary>Each bonus is divided by this after it was given.</summary>
    public float MatchAndTapDecay { get; init; } = 1.1f;
    public float TimeMatchIncrease { get; init; } = .05f;
    public float TimeTapIncrease { get; init; } = .2f;

    /// <summary>How long the time stands still after a bonus.</summary>
    public float TimeDelayAfterIncrease { get; init; } = .3f;
}
