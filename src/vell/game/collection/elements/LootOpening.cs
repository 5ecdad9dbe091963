using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>
/// Opens crystals: makes room in a full collection, lets the server open the crystal, sells duplicates that the player doesn't want, and shows the
/// rewards.
/// </summary>
public sealed class LootOpening
{
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly GameProfileRequestFactory requestFactory = null!;
    [Inject] readonly InventoryManagementProfileInterface inventoryManagement = null!;
    [Inject] readonly ItemAutosellService itemAutosellService = null!;
    [Inject] readonly PersistantPreferenceManager persistantPreferenceManager = null!;
    [Inject] readonly LootManipulator lootManipulator = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [InjectOptional] readonly VellDialogService? dialogService;
    [InjectOptional] readonly VellWaterfallAdManager? adManager;

    /// <summary>Whether a crystal is being opened, from the first question to the last reward. Prevents fast taps from opening two.</summary>
    bool isBusy;

    /// <summary>Null while the crystal isn't ready. Returns a disabled action while the tutorial asks for another crystal.</summary>
    public FocusButtonOverride? GetMainFocusButtonOverride(SelectableLootWrapper loot)
    {
        if (tutorialTracker.GetActiveBeg<TutorialBegOpenLoot>() is { } beg && beg.LootBaseId != loot.LootInstance.LootBase.BaseID)
            return new("panel_selection_crystal_equip", static () => false, static _ => { });
        return loot.GetRemainingTime() == 0 ? new("panel_selection_crystal_open", static () => true, panel => loot.AttempOpenLoot(panel)) : null;
    }

    /// <summary>Lists the least valuable items of a full collection that must be sold to make room for one more of each kind.</summary>
    public List<SellItemPanel.Config> GenerateSellList(bool addTorks, bool addCharacters)
    {
        var (economy, limit) = (gameConstants.EconomyScriptable, gameConstants.CollectionCountLimit);
        var sales = new List<SellItemPanel.Config>();
        if (addTorks && inventory.IsAlienInventoryFull())
        {
            foreach (var alien in inventory.GetLowestValueAliens(inventory.GetAllAliens().Count - limit + 1))
                Add(SellItemPanel.InventoryFullType.ALIEN, alien.ItemInformation, alien.Progress.StarTier.Current, economy.DismissalTorkPremiumCurrencyPerStarTier);
        }
        if (addCharacters && inventory.IsCharacterInventoryFull())
        {
            foreach (var hero in inventory.GetLowestValueCharacters(inventory.GetNumOwnedCharacters() - limit + 1))
                Add(SellItemPanel.InventoryFullType.TORKER, hero.ItemInformation, hero.Progress.StarTier.Current, economy.DismissalCharacterPremiumCurrencyPerStarTier);
        }
        return sales;

        void Add(SellItemPanel.InventoryFullType type, IInventoryItemInformation item, int stars, int pricePerStar) =>
            sales.Add(new(type, item.InstanceID, new(CurrencyType.PremiumCurrency, stars * pricePerStar)));
    }

    public IPromise SellRequiredAssets(IEnumerable<string> alienIds, IEnumerable<string> characterIds)
    {
        var request = requestFactory.Create(ProfileModificationReason.OpenLootBox);
        foreach (string id in alienIds) inventoryManagement.DismissTork(request, id);
        foreach (string id in characterIds) inventoryManagement.DismissCharacter(request, id);
        return profileInterface.SendCustomRequest(request);
    }

    /// <summary>If the collection is full, first asks the player to sell items. If the player declines or the sale fails, the crystal stays closed.</summary>
    /// <param name="cost">The price that the player has agreed to pay. During a sale, the displayed total already excludes it.</param>
    public void AttempOpenLoot(SelectableLootWrapper loot, IPanel? parentPanel, Currency? cost = null)
    {
        if (isBusy) return;
        isBusy = true;
        var sales = GenerateSellList(loot.WillAddTorksToInventory(), loot.WillAddCharactersToInventory());
        sequencePanelService.RequestSell(cost, sales, parentPanel).Done(() =>
        {
            if (sales.Count == 0)
            {
                Open(loot, parentPanel);
                return;
            }
            // While the server still processes the sale, the displayed totals already include its proceeds: these are subtracted as negative amounts.
            IEnumerable<Currency> subtractedAmounts = [.. cost == null ? [] : (Currency[])[cost], .. sales.Select(static sale => new Currency(sale.sellValue.Type, -sale.sellValue.Amount))];
            var displayLenses = subtractedAmounts.GroupBy(static currency => currency.Type, static currency => currency.Amount)
                .Select(group => gameHud.RequestCurrencyDisplayLens(priority: 2, group.Sum(), group.Key, jumpTo: false)).ToList();
            SellRequiredAssets(IdsOf(SellItemPanel.InventoryFullType.ALIEN), IdsOf(SellItemPanel.InventoryFullType.TORKER))
                .Always(displayLenses.FlushLenses).Done(() => Open(loot, parentPanel)).Fail(_ => isBusy = false);
        }).Fail(_ => isBusy = false);

        IEnumerable<string> IdsOf(SellItemPanel.InventoryFullType type) =>
            sales.Where(sale => sale.inventoryFullType == type).Select(static sale => sale.instanceID);
    }

    /// <summary>
    /// Opens the crystal for its current price. Settles with the server's response, before the rewards are shown. Rejected at once while another
    /// crystal is being opened.
    /// </summary>
    public IPromise OpenLoot(SelectableLootWrapper loot, IPanel? basePanel)
    {
        if (isBusy) return new Deferred().Reject(new("Another crystal is still being opened"));
        isBusy = true;
        return Open(loot, basePanel);
    }

    IPromise Open(SelectableLootWrapper loot, IPanel? basePanel)
    {
        loot.HoldSlotOverride.UpdateValue(true);
        var request = requestFactory.Create(ProfileModificationReason.OpenLootBox);
        int price = loot.Price.Current;
        lootManipulator.ApplyLootBox(request, loot.LootInstance, removeLootBox: true, CurrencyType.PremiumCurrency, price);
        var openRequest = profileInterface.SendCustomRequest(request);
        // Subtracts the price from the displayed total, but only until the server has responded: the real total is lower from then on.
        if (price > 0) openRequest.Always(gameHud.RequestCurrencyDisplayLens(priority: 2, price, CurrencyType.PremiumCurrency, jumpTo: true).Finish);
        // Keeps the rewards out of the displayed totals until the screens that follow take care of that.
        var freezeLenses = Enum.GetValues<CurrencyType>().Select(gameHud.RequestCurrencyFreezeLens).ToList();
        openRequest.Done(response => ShowContent(loot, response, openRequest, new(CurrencyType.PremiumCurrency, price), freezeLenses, basePanel)).Fail(_ =>
        {
            isBusy = false;
            freezeLenses.FlushLenses();
            loot.HoldSlotOverride.UpdateValue(false);
        });
        return openRequest;
    }

    void ShowContent(
        SelectableLootWrapper loot, GameProfileModificationResponse response, IPromise<GameProfileModificationResponse> openRequest, Currency spent,
        List<IDestructibleLens> freezeLenses, IPanel? basePanel)
    {
        List<IPromise<GameProfileModificationResponse>> receipts = [openRequest];
        if (SellDuplicates(response) is { } saleRequest) receipts.Add(saleRequest);
        sequencePanelService.OpenLootSequence(loot, receipts, [spent], freezeLenses, basePanel).Always(() =>
        {
            isBusy = false;
            loot.HoldSlotOverride.UpdateValue(false);
            // Crystals from the shop and from codes need no waiting, and no advertisement follows them.
            if (!loot.LootInstance.IsUnlockedAlready)
                adManager?.DisplayInterstitialPlacement(InterstitialAdPlacement.OpenLoot, ProfileModificationReason.OpenLootBox);
            if (loot.LootInstance.PostOpenDialogueID is { Length: > 0 } dialogue) dialogService?.StartDialog(dialogue, allowEnvironmentBg: true);
        });
    }

    /// <summary>Sells new duplicates as the player's settings demand. Null if there are none to sell.</summary>
    IPromise<GameProfileModificationResponse>? SellDuplicates(GameProfileModificationResponse response)
    {
        var setting = persistantPreferenceManager.EnableAutosellAlien;
        if (setting == AutosellType.NONE) return null;
        var request = requestFactory.Create(ProfileModificationReason.AutoSell);
        return itemAutosellService.AutosellAlienBasedOnReceipt(request, response, setting.GetMaxTierToSell())
            ? profileInterface.SendCustomRequest(request) : null;
    }
}
