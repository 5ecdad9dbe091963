using System.Diagnostics.CodeAnalysis;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.Rewards;

/// <summary>Provides the order, the pictures and the texts of rewards for screens. A reward is an entry of any list in <see cref="IFixedRewards"/>.</summary>
public sealed class RewardDescriptionService : Component
{
    public const string Template = "Prefabs/UI/RewardDescriptionService";

    const string AmountPlaceholder = "[#amount]", BasicAmountPlaceholder = "[#amount_basic]", PremiumAmountPlaceholder = "[#amount_premium]", DefaultPlaceholder = "[#default]";

    // Simple assets are icons, complex ones are large art. The basic currency is coins, the premium currency gems.
    [Authored] public WeakAssetReference BasicCurrencySimpleAsset = new();
    [Authored] public WeakAssetReference PremiumCurrencySimpleAsset = new();
    [Authored] public WeakAssetReference BasicCurrencyComplexAsset = new();
    [Authored] public WeakAssetReference PremiumCurrencyComplexAsset = new();
    [Authored] public WeakAssetReference XpBoosterSimpleAsset = new();
    [Authored] public WeakAssetReference UnspecifiedItemAvatar = new();

    /// <summary>The picture for "no more advertisements" in the shop.</summary>
    [Authored] public WeakAssetReference NoRequiredAdsAsset = new();

    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly NodeRewardGenerator nodeRewardGenerator = null!;
    [Inject] readonly WorldMapProgressManager galaxyProgressManager = null!;
    [Inject] readonly VellGalaxyMapDatabase galaxyDB = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    /// <summary>
    /// Returns the best rewards first: heroes, aliens, crystals, sets, currencies, then items. Crystals and sets are in the order of their ids, not of their
    /// value. Currencies of the same type are added up.
    /// </summary>
    public IEnumerable<object> SortRewards(IFixedRewards? fixedRewards) => fixedRewards == null ? [] :
    [
        .. fixedRewards.FixedCharacterRewards.OrderByDescending(reward => reward.starTier).ThenByDescending(reward => reward.level),
        .. fixedRewards.FixedAlienRewards.OrderByDescending(reward => reward.starTier),
        .. fixedRewards.FixedLootRewards.OrderBy(reward => reward.lootID, StringComparer.Ordinal),
        .. fixedRewards.FixedSetRewards.OrderByDescending(reward => reward.setID, StringComparer.Ordinal),
        .. CurrencySerializationHelper.Consolidate(fixedRewards.CurrencyRewards).OrderByDescending(currency => currency.Type),
        .. fixedRewards.FixedItemRewards.OrderByDescending(reward => reward.ItemType, StringComparer.Ordinal),
    ];

    /// <summary>Returns false if the selector has no function for this kind of reward.</summary>
    public bool SelectReward<T>(object? reward, [MaybeNullWhen(false)] out T result, RewardSelector<T> selector)
    {
        (result, bool isSelected) = reward switch
        {
            FixedCharacterReward hero when selector.CharacterSelector != null => (selector.CharacterSelector(hero), true),
            FixedAlienReward alien when selector.AlienSelector != null => (selector.AlienSelector(alien), true),
            FixedLootReward loot when selector.LootSelector != null => (selector.LootSelector(loot), true),
            FixedSetReward set when selector.SetSelector != null => (selector.SetSelector(set), true),
            Currency currency when selector.CurrencySelector != null => (selector.CurrencySelector(currency), true),
            FixedItemReward item when selector.ItemSelector != null => (selector.ItemSelector(item), true),
            _ => (default, false),
        };
        return isSelected;
    }

    /// <summary>Returns null for a <see cref="FixedItemReward"/>, which has only a picture: see <see cref="GetSimpleAsset"/>.</summary>
    public IUIItemResource? GetUIItemResource(object? reward) => reward is Currency currency
        ? new CurrencyResource(currency.Type == CurrencyType.PremiumCurrency ? PremiumCurrencySimpleAsset : BasicCurrencySimpleAsset)
        : GetBase(reward) as IUIItemResource;

    /// <summary>Returns the large art of a currency, or null if it has none.</summary>
    public WeakAssetReference? GetComplexAsset(Currency currency) => currency.Type switch
    {
        CurrencyType.BasicCurrency => BasicCurrencyComplexAsset,
        CurrencyType.PremiumCurrency => PremiumCurrencyComplexAsset,
        _ => null,
    };

    /// <summary>Returns the icon of a reward. All XP boosters, so far the only items, share one.</summary>
    public IWeakAssetReference? GetSimpleAsset(object? reward) => reward is FixedItemReward item
        ? ItemTypeUtility.SelectForItemTypeId(item.ItemType, out var asset, _ => XpBoosterSimpleAsset) ? asset : null
        : GetUIItemResource(reward)?.SimpleWeakAsset;

    /// <summary>Returns the resource of the best reward that has one.</summary>
    public IUIItemResource? GetPrimaryUIItemResource(IFixedRewards? fixedRewards) =>
        SortRewards(fixedRewards).Select(GetUIItemResource).FirstOrDefault(item => item != null);

    /// <summary>Returns the picture of the best reward, unless the caller provides another one.</summary>
    public IWeakAssetReference GetPrimarySimpleAsset(IWeakAssetReference? avatarOverride, IFixedRewards? fixedRewards) =>
        avatarOverride is { HasAssetPath: true } ? avatarOverride
            : GetSimpleAsset(SortRewards(fixedRewards).FirstOrDefault()) ?? UnspecifiedItemAvatar;

    /// <inheritdoc cref="GetPrimarySimpleAsset(IWeakAssetReference, IFixedRewards)"/>
    public IWeakAssetReference GetPrimarySimpleAsset(
        IUIItemResource? uiResourceOverride, IWeakAssetReference? overrideFallback, IFixedRewards? fixedRewards) =>
        GetPrimarySimpleAsset(uiResourceOverride is { SimpleWeakAsset.HasAssetPath: true } ? uiResourceOverride.SimpleWeakAsset : overrideFallback, fixedRewards);

    /// <summary>Returns null if the game doesn't know the reward.</summary>
    public string? GetLocalizedTitleFromObject(object? reward) =>
        GetBase(reward) is { } item ? localizationHelper.GetName(item) : GetAmountText(reward, "title");

    /// <inheritdoc cref="GetLocalizedTitleFromObject"/>
    public string? GetLocalizedDescriptionFromObject(object? reward) =>
        GetBase(reward) is { } item ? localizationHelper.GetDescription(item) : GetAmountText(reward, "description");

    /// <summary>Returns the title of one of the sorted rewards. An override may contain it as "[#default]", and also the sums of the currencies.</summary>
    public string CreateTitleFromRewards(string? titleOverride, IFixedRewards? fixedRewards, int rewardIndex = 0) =>
        Compose(titleOverride, GetLocalizedTitleFromObject(SortRewards(fixedRewards).ElementAtOrDefault(rewardIndex)), fixedRewards);

    /// <inheritdoc cref="CreateTitleFromRewards(string, IFixedRewards, int)"/>
    public string CreateTitleFromRewards(LocalizationPair overrideLocalizationPair, IFixedRewards? fixedRewards, int rewardIndex = 0) =>
        CreateTitleFromRewards(Localize(overrideLocalizationPair), fixedRewards, rewardIndex);

    /// <summary>Returns the description of one of the sorted rewards, with the same placeholders as in titles.</summary>
    public string CreateDescriptionFromRewards(string? descriptionOverride, IFixedRewards? fixedRewards, int rewardIndex = 0) =>
        Compose(descriptionOverride, GetLocalizedDescriptionFromObject(SortRewards(fixedRewards).ElementAtOrDefault(rewardIndex)), fixedRewards);

    /// <inheritdoc cref="CreateDescriptionFromRewards(string, IFixedRewards, int)"/>
    public string CreateDescriptionFromRewards(LocalizationPair overrideLocalizationPair, IFixedRewards? fixedRewards, int rewardIndex = 0) =>
        CreateDescriptionFromRewards(Localize(overrideLocalizationPair), fixedRewards, rewardIndex);

    /// <summary>Puts the currency's icon in front of the text.</summary>
    public string StylizeCurrencyText(CurrencyType currencyType, string text) => $"<style=\"{currencyType}\">{text}</style>";

    public string GetNoAdsText() => localizationHelper.GetLocalizedString("panel_shop_real_currency_ad_removal", nameof(LocalizedTextCategory.menu));

    /// <summary>Returns a picture of the best reward for each node that the player hasn't completed yet. Null if the reward has no picture.</summary>
    public IEnumerable<(IWorldMapNodeEncounterData Node, IWeakAssetReference? Asset)> GetVisualRewardsForGalaxy(string galaxyId)
    {
        var progress = galaxyProgressManager.GetExistingMapProgress(galaxyId);
        return
            from zone in galaxyDB.GetGalaxyForId(galaxyId)?.Zones ?? []
            from node in zone.Nodes.OfType<IWorldMapNodeEncounterData>()
            where progress?.GetExistingNodeSave(zone.Id, node.Id)?.State != WorldMapNodeState.Complete
            let rewards = nodeRewardGenerator.GenerateRewardInformation(zone, node, firstTimeReward: true).fixedReward
            select (node, GetUIItemResource(SortRewards(rewards).FirstOrDefault())?.SimpleWeakAsset as IWeakAssetReference);
    }

    ILocalizedUIItemResource? GetBase(object? reward) => reward switch
    {
        FixedCharacterReward hero => scriptableDatabase.GetCharacterBase(hero.characterId),
        FixedAlienReward alien => scriptableDatabase.GetAlienBase(alien.alienId),
        FixedLootReward loot => scriptableDatabase.GetLootBase(loot.lootID),
        FixedSetReward set => scriptableDatabase.GetSetBase(set.setID),
        _ => null,
    };

    /// <param name="kind">Either "title" or "description".</param>
    string? GetAmountText(object? reward, string kind) => reward switch
    {
        Currency { Type: CurrencyType.BasicCurrency } currency => GetAmountText("basic_currency_" + kind, currency.Amount),
        Currency currency => GetAmountText("premium_currency_" + kind, currency.Amount),
        FixedItemReward item => GetAmountText($"item_{kind}_{item.ItemType}", item.Quantity),
        _ => null,
    };

    string GetAmountText(string key, int amount) =>
        Fill(localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.shop)), AmountPlaceholder, amount);

    string? Localize(LocalizationPair pair) => pair.IsValid ? localizationHelper.GetLocalizedString(pair.Key, pair.Category.ToString()) : null;

    static string Compose(string? text, string? defaultText, IFixedRewards? fixedRewards)
    {
        string formatted = FillSums(defaultText, fixedRewards);
        return text == null ? formatted : FillSums(text, fixedRewards).Replace(DefaultPlaceholder, formatted);
    }

    static string FillSums(string? text, IFixedRewards? fixedRewards)
    {
        if (text == null) return "";
        return Fill(Fill(text, BasicAmountPlaceholder, Sum(CurrencyType.BasicCurrency)), PremiumAmountPlaceholder, Sum(CurrencyType.PremiumCurrency));

        int Sum(CurrencyType type) => fixedRewards?.CurrencyRewards.Where(currency => currency.Type == type).Sum(currency => currency.Amount) ?? 0;
    }

    static string Fill(string text, string placeholder, int amount) => text.Replace(placeholder, Numbers.Format(amount));
}
