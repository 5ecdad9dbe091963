namespace Vell.Game.Model;

public interface IAIProfile
{
    MatchProfileInfo? DefaultProfile { get; }
    MatchProfileInfo? WinningProfile { get; }
    MatchProfileInfo? LosingProfile { get; }
    float WinningOffsetPercent { get; }
    float LosingOffsetPercent { get; }
}

/// <summary>How the computer fights, and how this changes when it is winning or losing.</summary>
public sealed class AIProfile : Asset, IAIProfile
{
    [Authored] public MatchProfileInfo? DefaultProfile { get; init; }
    [Authored] public MatchProfileInfo? WinningProfile { get; init; }
    [Authored] public MatchProfileInfo? LosingProfile { get; init; }

    // Without effect at present: the limits of winning and losing are the same for all profiles.
    [Authored] public float WinningOffsetPercent { get; init; }
    [Authored] public float LosingOffsetPercent { get; init; }
}

/// <summary>The pattern in which the computer uses its abilities, and whether it repeats.</summary>
public sealed class MatchProfileInfo
{
    [Authored] internal CharacterAbilityPatternScriptable characterAbilityPattern = null!;

    public CharacterAbilityPatternScriptable CharacterAbilityScriptable => characterAbilityPattern;

    /// <summary>Seconds before the first step of the battle. Has no effect on a pattern to which the computer changes later.</summary>
    [Authored] public float DelayBefore { get; init; }

    /// <summary>Whether the pattern starts over after its last step.</summary>
    [Authored] public bool Repeats { get; init; }
}
