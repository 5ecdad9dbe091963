namespace Vell.Game.Model;

/// <summary>The general constants of the game, and references to all other settings.</summary>
public sealed class GameConstantsScriptable : Asset
{
    const int HighestStarTier = 5;
    const float CurveInputResolution = .001f;
    const int BoostPriceStep = 5;

    /// <summary>The maximum number of items of one kind in a collection.</summary>
    [Authored] public int CollectionCountLimit { get; init; } = 200;
    [Authored] public int MaxCharacterLevel { get; init; } = 5;
    [Authored] public int MaxCharacterStarTier { get; init; } = 5;
    [Authored] public int MaxBoostImprovementLevel { get; init; } = 5;
    [Authored] public int MaxBoostPropertyPower { get; init; } = 10;
    [Authored] public int MaxTorkStarTier { get; init; } = 5;
    [Authored] internal List<int> maxTorkLevelByTier = [5, 10, 20, 30, 40];
    [Authored] internal int maxTorkSlot = 3;
    [Authored] public StatBalanceScriptable StatBalanceScriptable { get; init; } = null!;
    [Authored] public float BurstDirePercentage { get; init; } = .2f;
    [Authored] public int StaminaDireNum { get; init; } = 1;
    [Authored] public float StabilityDirePercentage { get; init; } = .2f;
    [Authored] internal int stabilityDireNumFromRingout = 1;
    [Authored] public AIProfile DefaultAIProfile { get; init; } = null!;
    [Authored] public DifficultyBalanceCurveScriptable DifficultyBalance { get; init; } = null!;
    [Authored] public ColourTableScriptable ColourTable { get; init; } = null!;
    [Authored] public LocalizedTipsScriptable LocalizedTips { get; init; } = null!;
    [Authored] public EconomyScriptable EconomyScriptable { get; init; } = null!;
    [Authored] public List<TorkSequenceType> TorkSequenceOrder { get; init; } = [];
    [Authored] public float BurstMissingHealthRecoveryPercentageBetweenBout { get; init; }
    [Authored] public CombatConstantsScriptable CombatConstantsScriptable { get; init; } = null!;

    /// <summary>The ages whose birthdays are celebrated more than others.</summary>
    [Authored] public List<int> MilestoneBirthdays { get; init; } = [];

    public int MaxAlienSlot => maxTorkSlot;
    public int StabilityDireDistFromCenter => stabilityDireNumFromRingout;

    public int GetMaxAlienLevel(int forTier) => maxTorkLevelByTier.ForTier(forTier);

    /// <summary>Returns the price of one attempt to improve a boost of this level, which is never 0. Level 0 is a locked slot.</summary>
    public Currency GetBoostImprovementCost(int slot, int level)
    {
        var curves = EconomyScriptable.GetBoostImprovementCurve(slot);
        if (level == 0) return new(CurrencyType.PremiumCurrency, curves.UnlockCost);
        float cost = curves.ImprovementCostCurve.Evaluate(GetBoostProgress(level)) * curves.MaxImprovementCost;
        return new(CurrencyType.BasicCurrency, Math.Max(1, (int)MathF.Floor(cost / BoostPriceStep)) * BoostPriceStep);
    }

    /// <summary>Returns 0 for the first level and 1 for the highest.</summary>
    public float GetBoostProgress(int level) => Math.Clamp((level - 1) / (float)(MaxBoostImprovementLevel - 1), 0, 1);

    public int GetCharacterStarTierForDifficultyRating(float difficultyRating) =>
        Math.Clamp(Floor(DifficultyBalance.CharacterStarTierCurve, difficultyRating), 1, MaxCharacterStarTier);

    public int GetCharacterLevelForDifficultyRating(float difficultyRating) =>
        Math.Max(1, Floor(DifficultyBalance.CharacterLevelCurve, difficultyRating));

    public int GetTorkStarTierForDifficultyRating(float difficultyRating) =>
        Math.Clamp(Round(DifficultyBalance.TorkStarTierCurve.Evaluate(difficultyRating)), 1, MaxTorkStarTier);

    /// <summary>Limited by the highest level of all star tiers, even if the star tier for this rating has a lower limit.</summary>
    public int GetTorkLevelForDifficultyRating(float difficultyRating) =>
        Math.Clamp(Floor(DifficultyBalance.TorkLevelCurve, difficultyRating), 1, GetMaxAlienLevel(HighestStarTier));

    public int GetBoostLevelForDifficultyRating(float difficultyRating, int slot)
    {
        if (DifficultyBalance.BoostLevelCurves is not { Count: > 0 } curves) return 0;
        return Math.Max(1, Floor(curves[Math.Min(curves.Count - 1, slot)], difficultyRating));
    }

    public int GetBaseMatchAmount(float difficultyRating, int additionalMatchCountVariance)
    {
        float deviation = DifficultyBalance.BaseMatchCurveDeviation + additionalMatchCountVariance;
        return Round(DifficultyBalance.BaseMatchCurve.Evaluate(difficultyRating) + World.Current.Random.Range(-deviation, deviation + 1));
    }

    public float GetDifficultyRatingForCharacterStarTier(int starTier) =>
        CurveHelper.EstimateInputForCurveValue(DifficultyBalance.CharacterStarTierCurve, starTier, CurveInputResolution);

    public float GetDifficultyRatingForCharacterLevel(int level) =>
        CurveHelper.EstimateInputForCurveValue(DifficultyBalance.CharacterLevelCurve, level, CurveInputResolution);

    static int Floor(Curve curve, float input) => (int)MathF.Floor(curve.Evaluate(input));

    // Rounds a value half way between two whole numbers to the even one.
    static int Round(float value) => (int)MathF.Round(value);
}
