namespace Vell.Game.Model;

/// <summary>A team that the computer plays, as it is written in content files.</summary>
public sealed class CombatCharacterInstanceTemplateScriptable : Asset, ICombatInstanceTemplate
{
    [Authored] internal FullCharacterTemplate fullCharacterTemplate = new();
    [Authored] internal AIProfile[] aiProfiles = [];

    // When the computer swaps its alien, as AiSwapInfo explains.
    [Authored] public bool SwapsByFrequency { get; init; }
    [Authored] public int TimeInSeconds { get; init; }
    [Authored] public bool SwapsByHealth { get; init; }
    [Authored] public float[] HealthSwapMilestones { get; init; } = [];
    [Authored] public bool SwapsByHealthDifference { get; init; }
    [Authored] internal float healthDifferencePadding = .1f;
    [Authored] internal int winningIndex;
    [Authored] internal int losingIndex;

    public ICharacterBaseTierLevel Character => fullCharacterTemplate.CharacterTemplate;
    public ICharacterBase? CharacterBase => Character.CharacterBase;

    /// <summary>Returns the array of the asset itself, which must not be changed.</summary>
    public IAIProfile[] AIProfiles => aiProfiles;

    public List<IAlienTemplate> AlienLoadoutTemplates => [.. fullCharacterTemplate.AlienTemplateSerializable];

    public AiSwapInfo AiSwapInfo => new()
    {
        SwapsByFrequency = SwapsByFrequency,
        TimeInSeconds = TimeInSeconds,
        SwapsByHealth = SwapsByHealth,
        HealthSwapMilestones = HealthSwapMilestones,
        SwapByState = SwapsByHealthDifference,
        PaddingPercent = healthDifferencePadding,
        WinningIndex = winningIndex,
        LosingIndex = losingIndex,
    };
}
