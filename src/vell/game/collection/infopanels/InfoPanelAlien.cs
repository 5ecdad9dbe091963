using System.Globalization;
using Kestra.Vantrel.Util;
using R3;
using Vell.Game.Battle;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>Everything about one alien: what it can, what the next level brings and costs.</summary>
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
    IFillableSlotAvatar viewSprite = null!;
    SelectionButtonInfoAlien viewInfo = null!;

    protected override int XP => Alien.Progress.XP.Current;
    protected override int NeededXP => gameConstants.EconomyScriptable.TorkXpNeededToLevel(Alien.Progress.Level.Current);
    protected override int MaxLevel => gameConstants.GetMaxAlienLevel(Alien.Progress.StarTier.Current);
    protected override int SaleValue => Alien.Progress.StarTier.Current * gameConstants.EconomyScriptable.DismissalTorkPremiumCurrencyPerStarTier;

    /// <summary>Nobody can fight without an alien, and newcomers have just as many as they need.</summary>
    protected override bool CanBeSold => tutorialTracker.ActivePhase.Current == null && inventory.GetAllAliens().Count > 1;
    protected override (string, string) SaleTexts => ("panel_info_alien_sell", "panel_info_alien_sell_alien");
    protected override ProfileModificationReason DismissalReason => ProfileModificationReason.AlienDismissalInMenu;

    IInventoryAlienInstance Alien => CurrentInfoSelection!.AlienInstance;

    /// <summary>Who has learned enough rises for the basic currency.</summary>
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
        viewInfo.RequestPreventLevelUpdate(1);
        UpdateLevelTextPriceType();
        ConfigureAbilityComps();
    }

    /// <summary>Complains on the screen when it can't be paid.</summary>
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
        if (!VerifyLevelUpCost()) return new(false);
        var raised = profileInterface.PerformAlienLevelUpInMenu(CurrentInfoSelection!.InstanceID, LevelUpCurrency);
        raised.Always(() =>
        {
            // The page may have been closed meanwhile.
            if (CurrentInfoSelection == null) return;
            UpdateLevelTextPriceType();
            ConfigureAbilityComps();
        });
        return new(true, raised);
    }

    protected override void Dismiss(GameProfileModificationRequest request, string instanceID) => inventoryManagement.DismissTork(request, instanceID);
    protected override bool HasStatIncreased(int stat) => CurrentInfoSelection!.CheckStatGrew((AlienStatType)stat, CurrentInfoSelection.CurrentLevel);

    /// <summary>Before anything is spent one sees how far it leads.</summary>
    protected override string DescribeLevel(int level) => IsAtMaxLevel ? $"{level}" : $"{level}/{MaxLevel}";

    protected override List<(string Value, string Gain)> DescribeStats()
    {
        var next = IsAtMaxLevel ? null
            : statsFactory.Create(Alien.Representation.AlienBase, Alien.Progress.StarTier.Current, Alien.Progress.Level.Current + 1, null);
        return [.. CurrentInfoSelection!.Stats.Select((now, i) => Describe(now, next?.GetStat((AlienStatType)i).TotalStatValue ?? now))];
    }

    protected override void CleanPanel()
    {
        levelUpButton.IsVisualizingConfirm.OnValueChanged -= UpdateInfo;
        levelUpButton.ReturnToPool();
        viewSprite.ReturnToPool();
        viewInfo.ReturnToPool();
        base.CleanPanel();
    }

    /// <summary>While the player is asked to pay, the next level's value stands in place of the present one.</summary>
    (string Value, string Gain) Describe(int now, int next)
    {
        if (next <= now) return (Number(now), "");
        return levelUpButton.IsVisualizingConfirm.Current ? ($"<color=\"green\">{Number(next)}</color>", "") : (Number(now), "+" + Number(next - now));
    }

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
        bool isCheap = currency == CurrencyType.BasicCurrency;
        // Whoever has paid for the last level with coins, tap by tap, shall not go on with gems.
        levelUpButton.NeedsTapPause = !isCheap && levelUpButton.AllowsFastTaps;
        (levelUpButton.Color, levelUpButton.AllowsFastTaps) = (isCheap ? KitColor.Amber : KitColor.Violet, isCheap);
        levelUpButton.UpdatePrice((isCheap ? alien.BasicLevelCost : alien.PremiumLevelCost).ToObservable()
            .Select(string? (cost) => $"<style=\"{currency}\">{cost}</style>"), GetText("panel_info_alien_levelup"));
    }

    /// <summary>What it can already, and what it will remember with more stars.</summary>
    void ConfigureAbilityComps()
    {
        var recipe = recipes.Create(Alien, null);
        string archetype = Alien.Progress.ArchetypeId.Current!;
        var alienBase = Alien.Representation.AlienBase;
        var abilities = alienBase.GetAbilitiesForTier(Alien.Progress.StarTier.Current, archetype, ignoreTierLock: false);
        var later = alienBase.GetAbilitiesForTier(Alien.Progress.StarTier.Current, archetype, ignoreTierLock: true).Except(abilities).ToList();
        if (alienBase.GetTransformationAbilityForTier(archetype) is { } battleCry) abilities.Insert(0, battleCry);

        if (abilityComps.Count == 0) abilityComps.Add(abilityCompTemplate);
        while (abilityComps.Count < abilities.Count + later.Count)
            abilityComps.Add(instantiator.Copy(abilityCompTemplate, abilityCompTemplate.Transform.Parent));
        for (int i = 0; i < abilityComps.Count; i++)
        {
            bool isLocked = i >= abilities.Count;
            var ability = isLocked ? later.ElementAtOrDefault(i - abilities.Count) : abilities[i];
            abilityComps[i].Object.SetActive(ability != null);
            if (ability == null) continue;
            abilityComps[i].Configure(new(
                abilityDescriptions.NameOf(ability, recipe), abilityDescriptions.Describe(ability, recipe),
                AbilityDescriptions.GetDamage(ability, recipe), ability.Visual, isLocked ? abilityDescriptions.DescribeUnlock(recipe) : ""));
        }
    }

    static string Number(int value) => value.ToString(CultureInfo.CurrentCulture);

    public sealed class Factory(DepthPanelServices services) : InfoPanelFactory<InfoPanelAlien, SelectableAlienWrapper>(services, Template);
}
