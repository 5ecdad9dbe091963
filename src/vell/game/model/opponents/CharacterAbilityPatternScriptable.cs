namespace Vell.Game.Model;

/// <summary>The pattern in which the computer uses its abilities, step by step.</summary>
public sealed class CharacterAbilityPatternScriptable : Asset
{
    [Authored] public IReadOnlyList<AbilityTagPreference> AbilityPattern { get; init; } = [];
}

public sealed class AbilityTagPreference
{
    [Authored] public IReadOnlyList<AbilityTag> AbilityTags { get; init; } = [];

    /// <summary>Tried when no ability has a preferred tag.</summary>
    [Authored] public IReadOnlyList<AbilityTag> FallbackTags { get; init; } = [];

    /// <summary>Seconds to wait after the step. There is no wait if no ability matched.</summary>
    [Authored] public float DelayAfter { get; init; }
}
