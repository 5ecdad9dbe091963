using Vell.Game.WorldMap;

namespace Vell.Game.Model;

/// <summary>Prices, and the income from battles. Everything is calculated in single precision and in the order written here, which affects rounding.</summary>
public sealed class EconomyScriptable : Asset
{
    /// <summary>All prices are multiples of this.</summary>
    const int PriceStep = 5;

    /// <summary>How many battles against equal opponents raise an alien by one level, depending on its level. Must stay above 0.</summary>
    [Authored] public Curve BattlesToLevelUpForEqualOpponent { get; init; } = null!;

    /// <summary>Scales the experience by how many levels the opponent is higher.</summary>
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

    /// <summary>Players who have fought fewer battles since their last rewarded video count as ad watchers.</summary>
    [Authored] public int BattlesNeededToBeFreeloader { get; init; }

    /// <summary>No interstitial advertisement is shown before this node is completed, and none at all if no node is set.</summary>
    [Authored] public WorldMapNodeUrl BattleToCompleteBeforeInterstitial { get; init; }
    [Authored] internal int xpNeededToLevel = 100;

    // The rewards of a battle for which none are defined.
    [Authored] public FixedRewardsScriptable? FallbackFixedReward { get; init; }
    [Authored] public LotteryRewardsScriptable? FallbackLotteryReward { get; init; }

    /// <summary>Arena only: the weapon of heroes who have none. If null, they fight with bare hands.</summary>
    [Authored] public EquipmentBaseScriptable? DefaultCombatWeapon { get; init; }
    [Authored] internal int dismissalTorkPremiumCurrencyPerStarTier = 100;
    [Authored] internal int dismissalCharacterPremiumCurrencyPerStarTier = 100;

    /// <summary>Has no effect at present: the reward for a video after a defeat is another asset.</summary>
    [Authored] public FixedRewardsScriptable? DefeatReward { get; init; }

    /// <summary>Scales the coins that a battle gives, and the shop's prices in coins.</summary>
    [Authored] public float BaseCurrencyMultiplier { get; init; } = 1;

    /// <summary>Scales the gems for dismissed aliens and heroes, the shop's prices in gems, and the price of opening a crystal early.</summary>
    [Authored] public float PremiumCurrencyMultiplier { get; init; } = 1;
    [Authored] public double CoinRewardAdTimerCoodownInSeconds { get; init; } = 7200;

    /// <summary>For videos that are rewarded with gems.</summary>
    [Authored] public double SpaceBucksRewardAdTimerCooldownInSeconds { get; init; } = 43200;
    [Authored] public double CrystalRewardAdTimerCooldownInSeconds { get; init; } = 72000;
    [Authored] public double HomePanelRewardAdTimerCooldownInSeconds { get; init; } = 300;

    /// <summary>Long enough that players aren't asked after each defeat of a losing streak.</summary>
    [Authored] public double DefeatRewardAdTimerCooldownInSeconds { get; init; } = 1200;
    [Authored] public FixedRewardsScriptable? HomePanelFixedRewardsScriptable { get; init; }

    /// <summary>The star tier at which a hero unlocks each boost slot. Further slots use the last entry.</summary>
    public List<int> BoostSlotUnlockTiers = [];

    /// <summary>One entry for each boost slot. Further slots use the last one.</summary>
    public List<BoostImprovementCurve> BoostImprovementCurves = [];

    /// <summary>How long a hero takes to regain one point of energy, in seconds.</summary>
    public float EnergyRegenIntervalSeconds = 20;
    [Authored] internal FixedRewardsScriptable? birthdayRewards;

    public IFixedRewards? BirthdayRewards => birthdayRewards;
    public int DismissalTorkPremiumCurrencyPerStarTier => Ceiling(PremiumCurrencyMultiplier * dismissalTorkPremiumCurrencyPerStarTier);
    public int DismissalCharacterPremiumCurrencyPerStarTier => Ceiling(PremiumCurrencyMultiplier * dismissalCharacterPremiumCurrencyPerStarTier);

    /// <summary>Returns the experience that an alien of the receiver's level gains from a battle.</summary>
    public int GetEXPGain(int receiversLevel, int opponentLevel)
    {
        float forEqualOpponent = xpNeededToLevel / BattlesToLevelUpForEqualOpponent.Evaluate(receiversLevel);
        return Ceiling(ExpScalingForLevelDifference.Evaluate(opponentLevel - receiversLevel) * forEqualOpponent);
    }

    // The experience that is needed to leave the current level. It is the same for all levels.
    public int CharacterXpNeededToLevel(int currentLevel) => xpNeededToLevel;
    public int TorkXpNeededToLevel(int currentLevel) => xpNeededToLevel;

    public int GetBasicCurrencyGainForBattle(int opponentLevel) =>
        automaticBasicCurrencyRewardPerBattle + opponentLevel * automaticBasicCurrencyRewardPerLevel;

    /// <summary>Returns the cost of the next level of an alien or a hero, before it is rounded to a price.</summary>
    public float BasicCurrencyLevelUpCost(int level)
    {
        float cost = (float)Math.Log(level, coinToLevelUpLogBase) * coinToLevelUpCoefficient + coinToLevelUpConstant;
        return level < milestoneLevel ? cost : cost + postMilestoneCoinToLevelUpModifier * (level - milestoneLevel);
    }

    public int GetBasicCurrencyLevelUpCost(int level) => RoundToPrice(BasicCurrencyLevelUpCost(level));

    /// <inheritdoc cref="BasicCurrencyLevelUpCost"/>
    public float PremiumCurrencyLevelUpCost(int level) => premiumLevelUpScaleVsBasic * BasicCurrencyLevelUpCost(level);

    public int GetPremiumCurrencyLevelUpCost(int level) => RoundToPrice(PremiumCurrencyLevelUpCost(level));

    public int GetLevelUpgradeCost(int level, CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.BasicCurrency => GetBasicCurrencyLevelUpCost(level),
        CurrencyType.PremiumCurrency => GetPremiumCurrencyLevelUpCost(level),
        _ => 0,
    };

    /// <summary>Returns the price of opening a crystal (a loot box) whose timer has this many seconds left. Never negative.</summary>
    public int GetPremiumCurrencyCostForLootBox(float forSeconds) =>
        Math.Max(0, Ceiling(lootBoxUnlockCostMultiplier * forSeconds * PremiumCurrencyMultiplier / PriceStep) * PriceStep);

    /// <summary>Returns the star tier at which a hero unlocks the slot.</summary>
    public int GetBoostUnlockTier(int boostSlot) => BoostSlotUnlockTiers[Math.Min(boostSlot, BoostSlotUnlockTiers.Count - 1)];

    public BoostImprovementCurve GetBoostImprovementCurve(int boostSlot) =>
        BoostImprovementCurves[Math.Min(boostSlot, BoostImprovementCurves.Count - 1)];

    /// <summary>Rounds to the nearest multiple of the price step, but never to 0. A value half way between two multiples goes to the even one.</summary>
    static int RoundToPrice(float cost) => Math.Max(1, (int)MathF.Round(cost / PriceStep)) * PriceStep;

    static int Ceiling(float value) => (int)MathF.Ceiling(value);
}
