namespace Vell.Game.Model;

/// <summary>Maps a difficulty rating to the strength of the team that the computer plays.</summary>
public sealed class DifficultyBalanceCurveScriptable : Asset
{
    [Authored] public Curve CharacterStarTierCurve { get; init; } = null!;
    [Authored] public Curve CharacterLevelCurve { get; init; } = null!;
    [Authored] public Curve TorkStarTierCurve { get; init; } = null!;
    [Authored] public Curve TorkLevelCurve { get; init; } = null!;

    // Only for GameConstantsScriptable.GetBaseMatchAmount, which the game doesn't use at present.
    [Authored] public Curve BaseMatchCurve { get; init; } = null!;
    [Authored] public float BaseMatchCurveDeviation { get; init; } = 10;

    /// <summary>One curve for each boost slot. Further slots use the last one.</summary>
    public List<Curve>? BoostLevelCurves;

    /// <summary>How much harder each further hero makes a team. To keep the team's rating, each of several heroes gets a lower one.</summary>
    [Authored] public float TeamDifficultyMultiplierPerAdditionalCharacter { get; init; } = 1.1f;
}
