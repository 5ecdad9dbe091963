namespace Vell.Arena;

/// <summary>The time that the player has on the board, in seconds and in parts of the whole.</summary>
public sealed class CharacterTurnControllerSettings
{
    public float TimerTime { get; init; } = 4;

    /// <summary>By what each bonus is divided once it was given.</summary>
    public float MatchAndTapDecay { get; init; } = 1.1f;
    public float TimeMatchIncrease { get; init; } = .05f;
    public float TimeTapIncrease { get; init; } = .2f;

    /// <summary>After a bonus the time stands still for so long.</summary>
    public float TimeDelayAfterIncrease { get; init; } = .3f;
}
