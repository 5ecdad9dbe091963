using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Dialogue;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>
/// Opens crystals: makes room in a full collection, lets the server open the crystal, sells copies that the player doesn't want, and shows
/// what came out.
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

    /// <summary>From the first question to the last reward: one crystal at a time, however often the player taps.</summary>
    bool isBusy;

    /// <summary>Null while the crystal isn't ready. A tutorial that wants another crystal opened holds it back.</summary>
    public FocusButtonOverride? GetMainFocusButtonOverride(SelectableLootWrapper loot)
    {
        if (tutorialTracker.GetActiveBeg<TutorialBegOpenLoot>() is { } beg && beg.LootBaseId != loot.LootInstance.LootBase.BaseID)
            return new("panel_selection_crystal_equip", static () => false, static _ => { });
        return loot.GetRemainingTime() == 0 ? new("panel_selection_crystal_open", static () => true, panel => loot.AttempOpenLoot(panel)) : null;
    }

    /// <summary>The least valuable items, so many that one more of each kind has room.</summary>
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

    /// <summary>Asks first for what must be sold. When the player refuses or the sale fails, the crystal stays closed.</summary>
    /// <param name="cost">What the player has agreed to pay; the purse shows it as spent from then on.</param>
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
            // The total shows the proceeds while they are still on their way.
            IEnumerable<Currency> changes = [.. cost == null ? [] : (Currency[])[cost], .. sales.Select(static sale => new Currency(sale.sellValue.Type, -sale.sellValue.Amount))];
            var previews = changes.GroupBy(static change => change.Type, static change => change.Amount)
                .Select(sum => gameHud.RequestCurrencyDisplayLens(2, sum.Sum(), sum.Key, jumpTo: false)).ToList();
            SellRequiredAssets(IdsOf(SellItemPanel.InventoryFullType.ALIEN), IdsOf(SellItemPanel.InventoryFullType.TORKER))
                .Always(previews.FlushLenses).Done(() => Open(loot, parentPanel)).Fail(_ => isBusy = false);
        }).Fail(_ => isBusy = false);

        IEnumerable<string> IdsOf(SellItemPanel.InventoryFullType type) =>
            sales.Where(sale => sale.inventoryFullType == type).Select(static sale => sale.instanceID);
    }

    /// <summary>
    /// Opens it for the price of this moment. Settles with the server's answer; the screens follow. Rejected at once while another is opened.
    /// </summary>
    public IPromise OpenLoot(SelectableLootWrapper loot, IPanel? basePanel)
    {
        if (isBusy) return new Deferred().Reject(new("A crystal is being opened already"));
        isBusy = true;
        return Open(loot, basePanel);
    }

    IPromise Open(SelectableLootWrapper loot, IPanel? basePanel)
    {
        loot.HoldSlotOverride.UpdateValue(true);
        var request = requestFactory.Create(ProfileModificationReason.OpenLootBox);
        int price = loot.Price.Current;
        lootManipulator.ApplyLootBox(request, loot.LootInstance, removeLootBox: true, CurrencyType.PremiumCurrency, price);
        var opened = profileInterface.SendCustomRequest(request);
        // The total shows the price as paid until it is: from then on this would take it away a second time.
        if (price > 0) opened.Always(gameHud.RequestCurrencyDisplayLens(2, price, CurrencyType.PremiumCurrency, jumpTo: true).Finish);
        var freezes = Enum.GetValues<CurrencyType>().Select(gameHud.RequestCurrencyFreezeLens).ToList();
        opened.Done(answer => ShowContent(loot, answer, opened, new(CurrencyType.PremiumCurrency, price), freezes, basePanel)).Fail(_ =>
        {
            isBusy = false;
            freezes.FlushLenses();
            loot.HoldSlotOverride.UpdateValue(false);
        });
        return opened;
    }

    void ShowContent(
        SelectableLootWrapper loot, GameProfileModificationResponse answer, IPromise<GameProfileModificationResponse> opened, Currency spent,
        List<IDestructibleLens> freezes, IPanel? basePanel)
    {
        List<IPromise<GameProfileModificationResponse>> receipts = [opened];
        if (SellDuplicates(answer) is { } sold) receipts.Add(sold);
        sequencePanelService.OpenLootSequence(loot, receipts, [spent], freezes, basePanel).Always(() =>
        {
            isBusy = false;
            loot.HoldSlotOverride.UpdateValue(false);
            // Crystals that came ready are presents.
            if (!loot.LootInstance.IsUnlockedAlready)
                adManager?.DisplayInterstitialPlacement(InterstitialAdPlacement.OpenLoot, ProfileModificationReason.OpenLootBox);
            if (loot.LootInstance.PostOpenDialogueID is { Length: > 0 } dialogue) dialogService?.StartDialog(dialogue, allowEnvironmentBg: true);
        });
    }

    /// <summary>Null: there is nothing that the player wants sold.</summary>
    IPromise<GameProfileModificationResponse>? SellDuplicates(GameProfileModificationResponse answer)
    {
        var setting = persistantPreferenceManager.EnableAutosellAlien;
        if (setting == AutosellType.NONE) return null;
        var request = requestFactory.Create(ProfileModificationReason.AutoSell);
        return itemAutosellService.AutosellAlienBasedOnReceipt(request, answer, setting.GetMaxTierToSell())
            ? profileInterface.SendCustomRequest(request) : null;
    }
}
