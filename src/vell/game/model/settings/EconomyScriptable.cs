using Vell.Game.WorldMap;

namespace Vell.Game.Model;

/// <summary>What things cost and what battles pay. All of it is reckoned in single precision, in the order written here.</summary>
public sealed class EconomyScriptable : Asset
{
    /// <summary>All prices are multiples of this.</summary>
    const int PriceStep = 5;

    /// <summary>How many battles against equals lift an alien by one level, by its level. Must stay above 0.</summary>
    [Authored] public Curve BattlesToLevelUpForEqualOpponent { get; init; } = null!;

    /// <summary>By how many levels the opponent is higher.</summary>
    [Authored] public Curve ExpScalingForLevelDifference { get; init; } = null!;
    [Authored] internal int automaticBasicCurrencyRewardPerBattle = 15;
    [Authored] internal int automaticBasicCurrencyRewardPerLevel = 5;
    [Authored] internal float coinToLevelUpCoefficient = 1;
    [Authored] internal float lootBoxUnlockCostMultiplier = .003f;
    [Authored] internal float coinToLevelUpLogBase = 2;
    [Authored] internal float coinToLevelUpConstant = 100;
    [Authored] internal int milestoneLevel = 30;
    [Authored] internal int postMilestoneCoinToLevelUpModifier = 1000;
    [Authored] internal float premiumLevelUpScaleVsBasic = .066f;

    /// <summary>Who has fought fewer battles since the last rewarded video counts as somebody who watches them.</summary>
    [Authored] public int BattlesNeededToBeFreeloader { get; init; }

    /// <summary>No interstitial advertisement before this node is done; none at all while it names no node.</summary>
    [Authored] public WorldMapNodeUrl BattleToCompleteBeforeInterstitial { get; init; }
    [Authored] internal int xpNeededToLevel = 100;
    [Authored] public FixedRewardsScriptable? FallbackFixedReward { get; init; }
    [Authored] public LotteryRewardsScriptable? FallbackLotteryReward { get; init; }
    [Authored] public EquipmentBaseScriptable? DefaultCombatWeapon { get; init; }
    [Authored] internal int dismissalTorkPremiumCurrencyPerStarTier = 100;
    [Authored] internal int dismissalCharacterPremiumCurrencyPerStarTier = 100;
    [Authored] public FixedRewardsScriptable? DefeatReward { get; init; }
    [Authored] public float BaseCurrencyMultiplier { get; init; } = 1;
    [Authored] public float PremiumCurrencyMultiplier { get; init; } = 1;
    [Authored] public double CoinRewardAdTimerCoodownInSeconds { get; init; } = 7200;
    [Authored] public double SpaceBucksRewardAdTimerCooldownInSeconds { get; init; } = 43200;
    [Authored] public double CrystalRewardAdTimerCooldownInSeconds { get; init; } = 72000;
    [Authored] public double HomePanelRewardAdTimerCooldownInSeconds { get; init; } = 300;

    /// <summary>A row of defeats is bad enough without a question after each.</summary>
    [Authored] public double DefeatRewardAdTimerCooldownInSeconds { get; init; } = 1200;
    [Authored] public FixedRewardsScriptable? HomePanelFixedRewardsScriptable { get; init; }

    /// <summary>The hero's star tier that opens each boost slot; the last also serves the slots beyond.</summary>
    public List<int> BoostSlotUnlockTiers = [];

    /// <summary>One for each boost slot; the last also serves the slots beyond.</summary>
    public List<BoostImprovementCurve> BoostImprovementCurves = [];

    /// <summary>Seconds for one point of a hero's energy.</summary>
    public float EnergyRegenIntervalSeconds = 20;
    [Authored] internal FixedRewardsScriptable? birthdayRewards;

    public IFixedRewards? BirthdayRewards => birthdayRewards;
    public int DismissalTorkPremiumCurrencyPerStarTier => Ceiling(PremiumCurrencyMultiplier * dismissalTorkPremiumCurrencyPerStarTier);
    public int DismissalCharacterPremiumCurrencyPerStarTier => Ceiling(PremiumCurrencyMultiplier * dismissalCharacterPremiumCurrencyPerStarTier);

    /// <summary>The experience that a battle gives to an alien of the receiver's level.</summary>
    public int GetEXPGain(int receiversLevel, int opponentLevel)
    {
        float forEqualOpponent = xpNeededToLevel / BattlesToLevelUpForEqualOpponent.Evaluate(receiversLevel);
        return Ceiling(ExpScalingForLevelDifference.Evaluate(opponentLevel - receiversLevel) * forEqualOpponent);
    }

    public int CharacterXpNeededToLevel(int currentLevel) => xpNeededToLevel;
    public int TorkXpNeededToLevel(int currentLevel) => xpNeededToLevel;

    public int GetBasicCurrencyGainForBattle(int opponentLevel) =>
        automaticBasicCurrencyRewardPerBattle + opponentLevel * automaticBasicCurrencyRewardPerLevel;

    public float BasicCurrencyLevelUpCost(int level)
    {
        float cost = (float)Math.Log(level, coinToLevelUpLogBase) * coinToLevelUpCoefficient + coinToLevelUpConstant;
        return level < milestoneLevel ? cost : cost + postMilestoneCoinToLevelUpModifier * (level - milestoneLevel);
    }

    public int GetBasicCurrencyLevelUpCost(int level) => RoundToPrice(BasicCurrencyLevelUpCost(level));

    public float PremiumCurrencyLevelUpCost(int level) => premiumLevelUpScaleVsBasic * BasicCurrencyLevelUpCost(level);

    public int GetPremiumCurrencyLevelUpCost(int level) => RoundToPrice(PremiumCurrencyLevelUpCost(level));

    public int GetLevelUpgradeCost(int forLevel, CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.BasicCurrency => GetBasicCurrencyLevelUpCost(forLevel),
        CurrencyType.PremiumCurrency => GetPremiumCurrencyLevelUpCost(forLevel),
        _ => 0,
    };

    /// <summary>The price of opening a loot box whose timer has so many seconds left. It never pays the player.</summary>
    public int GetPremiumCurrencyCostForLootBox(float forSeconds) =>
        Math.Max(0, Ceiling(lootBoxUnlockCostMultiplier * forSeconds * PremiumCurrencyMultiplier / PriceStep) * PriceStep);

    /// <summary>The star tier at which a hero can use the slot.</summary>
    public int GetBoostUnlockTier(int boostSlot) => BoostSlotUnlockTiers[Math.Min(boostSlot, BoostSlotUnlockTiers.Count - 1)];

    public BoostImprovementCurve GetBoostImprovementCurve(int boostSlot) =>
        BoostImprovementCurves[Math.Min(boostSlot, BoostImprovementCurves.Count - 1)];

    /// <summary>The nearest price, which is never nothing; half way between two, the one that is an even number of steps.</summary>
    static int RoundToPrice(float cost) => Math.Max(1, (int)MathF.Round(cost / PriceStep)) * PriceStep;

    static int Ceiling(float value) => (int)MathF.Ceiling(value);
}
