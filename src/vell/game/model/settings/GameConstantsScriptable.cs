namespace Vell.Game.Model;

/// <summary>The general constants of the game, and references to all other settings.</summary>
public sealed class GameConstantsScriptable : Asset
{
    public const int HighestStarTier = 5;

    const float CurveInputResolution = .001f;
    const int BoostPriceStep = 5;

    /// <summary>How many aliens a player can own. The same number applies to heroes and to crystals.</summary>
    [Authored] public int CollectionCountLimit { get; init; } = 200;
    [Authored] public int MaxCharacterLevel { get; init; } = 5;
    [Authored] public int MaxCharacterStarTier { get; init; } = 5;
    [Authored] public int MaxBoostImprovementLevel { get; init; } = 5;
    [Authored] public int MaxBoostPropertyPower { get; init; } = 10;
    [Authored] public int MaxTorkStarTier { get; init; } = 5;
    [Authored] internal List<int> maxTorkLevelByTier = [5, 10, 20, 30, 40];
    [Authored] internal int maxTorkSlot = 3;
    [Authored] public StatBalanceScriptable StatBalanceScriptable { get; init; } = null!;

    // Arena only: an alien counts as nearly beaten when its health (burst), stamina or stability has fallen to this value. Percentages are from 0 to 1.
    [Authored] public float BurstDirePercentage { get; init; } = .2f;
    [Authored] public int StaminaDireNum { get; init; } = 1;
    [Authored] public float StabilityDirePercentage { get; init; } = .2f;
    [Authored] internal int stabilityDireNumFromRingout = 1;
    [Authored] public AIProfile DefaultAIProfile { get; init; } = null!;
    [Authored] public DifficultyBalanceCurveScriptable DifficultyBalance { get; init; } = null!;
    [Authored] public ColourTableScriptable ColourTable { get; init; } = null!;
    [Authored] public LocalizedTipsScriptable LocalizedTips { get; init; } = null!;
    [Authored] public EconomyScriptable EconomyScriptable { get; init; } = null!;

    /// <summary>Arena only: the order in which attacks of different types are made.</summary>
    [Authored] public List<TorkSequenceType> TorkSequenceOrder { get; init; } = [];

    /// <summary>Arena only: the share of its lost health that an alien recovers between two bouts.</summary>
    [Authored] public float BurstMissingHealthRecoveryPercentageBetweenBout { get; init; }
    [Authored] public CombatConstantsScriptable CombatConstantsScriptable { get; init; } = null!;

    /// <summary>The ages whose birthdays are celebrated more than others.</summary>
    [Authored] public List<int> MilestoneBirthdays { get; init; } = [];

    public int MaxAlienSlot => maxTorkSlot;

    /// <summary>Has no effect at present. It is a distance from the edge of the ring, not from the centre as the name suggests.</summary>
    public int StabilityDireDistFromCenter => stabilityDireNumFromRingout;

    public int GetMaxAlienLevel(int tier) => maxTorkLevelByTier.ForTier(tier);

    /// <summary>Returns the price of one attempt to improve a boost of this level. A locked slot (level 0) costs gems, all later levels cost coins.</summary>
    public Currency GetBoostImprovementCost(int slot, int level)
    {
        var curve = EconomyScriptable.GetBoostImprovementCurve(slot);
        if (level == 0) return new(CurrencyType.PremiumCurrency, curve.UnlockCost);
        float cost = curve.ImprovementCostCurve.Evaluate(GetBoostProgress(level)) * curve.MaxImprovementCost;
        return new(CurrencyType.BasicCurrency, Math.Max(1, (int)MathF.Floor(cost / BoostPriceStep)) * BoostPriceStep);
    }

    /// <summary>Returns 0 for the first level and 1 for the highest.</summary>
    public float GetBoostProgress(int level) => Math.Clamp((level - 1) / (float)(MaxBoostImprovementLevel - 1), 0, 1);

    public int GetCharacterStarTierForDifficultyRating(float difficultyRating) =>
        Math.Clamp(Floor(DifficultyBalance.CharacterStarTierCurve, difficultyRating), 1, MaxCharacterStarTier);

    public int GetCharacterLevelForDifficultyRating(float difficultyRating) =>
        Math.Max(1, Floor(DifficultyBalance.CharacterLevelCurve, difficultyRating));

    /// <summary>Returns the nearest star tier, while that of heroes is rounded down.</summary>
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

    /// <summary>
    /// Returns the value of the match curve for this rating, with a random variation that reaches one further upwards than downwards. The game doesn't use
    /// it at present.
    /// </summary>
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
