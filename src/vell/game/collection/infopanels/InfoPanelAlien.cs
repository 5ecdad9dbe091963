using System.Globalization;
using Kestra.Vantrel.Util;
using R3;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>The page with all details of an alien: its stats and abilities, and what the next level brings and costs.</summary>
public sealed class InfoPanelAlien : InfoPanelFighter<SelectableAlienWrapper>
{
    internal const string Template = "Prefabs/UI/InfoPanelAlien";

    [Authored] public UIRect LevelUpButtonArea = null!;

    /// <summary>A small card of the alien as it will be after its next level.</summary>
    [Authored] public TierFrame levelUpView = null!;
    [Authored] public UIRect levelUpViewSpriteArea = null!, levelUpViewInfoArea = null!;

    /// <summary>The first row; the others are copies of it.</summary>
    [Authored] public InfoPanelAlienAbilityComp abilityCompTemplate = null!;

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly AlienStats.Factory statsFactory = null!;
    [Inject] readonly AlienInstanceRecipe.FactoryFromInventoryAlien recipes = null!;
    [Inject] readonly AbilityDescriptions abilityDescriptions = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly Instantiator instantiator = null!;

    readonly List<InfoPanelAlienAbilityComp> abilityComps = [];
    ConfirmableCurrencyPurchaseButton levelUpButton = null!;

    // The picture and the labels on the card of the next level.
    IFillableSlotAvatar viewSprite = null!;
    SelectionButtonInfoAlien viewInfo = null!;

    protected override int XP => Alien.Progress.XP.Current;
    protected override int NeededXP => gameConstants.EconomyScriptable.TorkXpNeededToLevel(Alien.Progress.Level.Current);
    protected override int MaxLevel => gameConstants.GetMaxAlienLevel(Alien.Progress.StarTier.Current);
    protected override int SaleValue => Alien.Progress.StarTier.Current * gameConstants.EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier;

    /// <summary>False for the last alien, because every battle needs one, and during the tutorial, in which the player has only as many as needed.</summary>
    protected override bool CanBeSold => tutorialTracker.ActivePhase.Current == null && inventory.GetAllAliens().Count > 1;
    protected override (string, string) SaleTexts => ("panel_info_alien_sell", "panel_info_alien_sell_alien");
    protected override ProfileModificationReason DismissalReason => ProfileModificationReason.AlienDismissalInMenu;

    IInventoryAlienInstance Alien => CurrentInfoSelection!.AlienInstance;

    /// <summary>Coins once the experience bar is full, otherwise gems.</summary>
    CurrencyType LevelUpCurrency => CurrentInfoSelection!.CheckTorkExpMeterFull() ? CurrencyType.BasicCurrency : CurrencyType.PremiumCurrency;

    public override void Configure(SelectableAlienWrapper element)
    {
        levelUpButton = purchaseButtonFactory.Create(new()
        {
            Text = Observable.Return<string?>(""),
            ExecuteOnAttempt = VerifyLevelUpCost,
            ExecuteOnConfirm = ConfirmLevelUp,
        }, LevelUpButtonArea);
        levelUpButton.IsVisualizingConfirm.OnValueChanged += UpdateInfo;
        base.Configure(element);
        levelUpView.ShowTier(element.CurrentTier);
        viewSprite = assetService.CreateAvatar(element, levelUpViewSpriteArea);
        viewInfo = (SelectionButtonInfoAlien)assetService.CreateSelectionButtonInfo(element, levelUpViewInfoArea, highRes: false)!;
        viewInfo.RequestPreventLevelUpdate(levelOffset: 1);
        UpdateLevelTextPriceType();
        ConfigureAbilityComps();
    }

    /// <summary>Whether the player can pay for the level. If not, the currency on the screen wiggles.</summary>
    public bool VerifyLevelUpCost()
    {
        var currency = LevelUpCurrency;
        var cost = currency == CurrencyType.BasicCurrency ? CurrentInfoSelection!.BasicLevelCost : CurrentInfoSelection!.PremiumLevelCost;
        if (inventory.IsCurrencySufficient(currency, cost.Current)) return true;
        gameHud.InsufficientCurrency(currency);
        return false;
    }

    public ConfirmResult ConfirmLevelUp()
    {
        if (!VerifyLevelUpCost()) return new(IsConfirmed: false);
        var levelUp = profileInterface.PerformAlienLevelUpInMenu(CurrentInfoSelection!.InstanceID, LevelUpCurrency);
        levelUp.Always(() =>
        {
            // The page may have been closed meanwhile.
            if (CurrentInfoSelection == null) return;
            UpdateLevelTextPriceType();
            ConfigureAbilityComps();
        });
        return new(IsConfirmed: true, levelUp);
    }

    protected override void Dismiss(GameProfileModificationRequest request, string instanceID) => inventoryManagement.DismissTork(request, instanceID);
    protected override bool HasStatIncreased(int stat) => CurrentInfoSelection!.CheckStatGrew((AlienStatType)stat, CurrentInfoSelection.CurrentLevel);

    /// <summary>Includes the highest possible level, so that players know it before they spend anything.</summary>
    protected override string DescribeLevel(int level) => IsAtMaxLevel ? $"{level}" : $"{level}/{MaxLevel}";

    protected override List<(string Value, string Gain)> DescribeStats()
    {
        var nextStats = IsAtMaxLevel ? null
            : statsFactory.Create(Alien.Representation.AlienBase, Alien.Progress.StarTier.Current, Alien.Progress.Level.Current + 1, characterInstance: null);
        return [.. CurrentInfoSelection!.Stats.Select((currentValue, i) => Describe(currentValue, nextStats?.GetStat((AlienStatType)i).TotalStatValue ?? currentValue))];
    }

    protected override void CleanPanel()
    {
        levelUpButton.IsVisualizingConfirm.OnValueChanged -= UpdateInfo;
        levelUpButton.ReturnToPool();
        viewSprite.ReturnToPool();
        viewInfo.ReturnToPool();
        base.CleanPanel();
    }

    /// <summary>While the button asks for confirmation, the next level's value replaces the current one.</summary>
    (string Value, string Gain) Describe(int currentValue, int nextValue)
    {
        if (nextValue <= currentValue) return (Number(currentValue), "");
        return levelUpButton.IsVisualizingConfirm.Current ? ($"<color=\"green\">{Number(nextValue)}</color>", "") : (Number(currentValue), "+" + Number(nextValue - currentValue));
    }

    /// <summary>Updates the button that buys the next level, and hides the preview of that level if there is none.</summary>
    void UpdateLevelTextPriceType()
    {
        var alien = CurrentInfoSelection!;
        levelUpView.Object.SetActive(!IsAtMaxLevel);
        levelUpButton.Highlight.SetActive(!IsAtMaxLevel && alien.CheckTorkExpMeterFull());
        if (IsAtMaxLevel)
        {
            levelUpButton.UpdatePrice(Observable.Return<string?>(""), GetText("panel_battleresult_lvl_cap"));
            levelUpButton.SetInactive();
            return;
        }
        var currency = LevelUpCurrency;
        bool costsCoins = currency == CurrencyType.BasicCurrency;
        // The player may have bought the last levels with coins by fast taps. The pause keeps the next tap from spending gems.
        levelUpButton.NeedsTapPause = !costsCoins && levelUpButton.AllowsFastTaps;
        (levelUpButton.Color, levelUpButton.AllowsFastTaps) = (costsCoins ? KitColor.Amber : KitColor.Violet, costsCoins);
        levelUpButton.UpdatePrice((costsCoins ? alien.BasicLevelCost : alien.PremiumLevelCost).ToObservable()
            .Select(string? (cost) => $"<style=\"{currency}\">{cost}</style>"), GetText("panel_info_alien_levelup"));
    }

    /// <summary>Lists the ability that the alien uses when it enters, its other abilities, and those that it learns with more stars.</summary>
    void ConfigureAbilityComps()
    {
        var recipe = recipes.Create(Alien, characterInstance: null);
        string archetype = Alien.Progress.ArchetypeId.Current!;
        var alienBase = Alien.Representation.AlienBase;
        var abilities = alienBase.GetAbilitiesForTier(Alien.Progress.StarTier.Current, archetype, ignoreTierLock: false);
        var lockedAbilities = alienBase.GetAbilitiesForTier(Alien.Progress.StarTier.Current, archetype, ignoreTierLock: true).Except(abilities).ToList();
        if (alienBase.GetTransformationAbilityForTier(archetype) is { } entranceAbility) abilities.Insert(0, entranceAbility);

        if (abilityComps.Count == 0) abilityComps.Add(abilityCompTemplate);
        while (abilityComps.Count < abilities.Count + lockedAbilities.Count)
            abilityComps.Add(instantiator.Copy(abilityCompTemplate, abilityCompTemplate.Transform.Parent));
        for (int i = 0; i < abilityComps.Count; i++)
        {
            bool isLocked = i >= abilities.Count;
            var ability = isLocked ? lockedAbilities.ElementAtOrDefault(i - abilities.Count) : abilities[i];
            abilityComps[i].Object.SetActive(ability != null);
            if (ability == null) continue;
            abilityComps[i].Configure(new(
                abilityDescriptions.GetName(ability, recipe), abilityDescriptions.Describe(ability, recipe),
                AbilityDescriptions.GetDamage(ability, recipe), ability.Visual, isLocked ? abilityDescriptions.DescribeUnlock(recipe) : ""));
        }
    }

    static string Number(int value) => value.ToString(CultureInfo.CurrentCulture);

    public sealed class Factory(DepthPanelServices services) : InfoPanelFactory<InfoPanelAlien, SelectableAlienWrapper>(services, Template);
}
