using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Services;
using Vell.Game.Shop;

namespace Vell.Game.Rewards;

/// <summary>Asks whether an item may be sold because the collection is full. It doesn't sell the item itself.</summary>
public sealed class SellItemPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/SellItemPanel";

    /// <summary>The collection that is full: that of aliens or that of heroes.</summary>
    public enum InventoryFullType { ALIEN, TORKER }

    /// <param name="instanceID">The item to sell.</param>
    /// <param name="sellValue">The price that the player gets for the item.</param>
    public readonly record struct Config(InventoryFullType inventoryFullType, string instanceID, Currency sellValue);

    [Authored] public Label _sellText = null!;

    /// <summary>How many items the player has, and the maximum.</summary>
    [Authored] public Label _countText = null!;
    [Authored] public TierFrame _card = null!;

    /// <summary>Tells the two forms of an alien apart, because they share one picture. Empty for heroes, whose cards already show their names.</summary>
    [Authored] public Label _nameText = null!;
    [Authored] public UIRect _avatarHolder = null!;
    [Authored] public UIRect _avatarInfoHolder = null!;
    [Authored] public UIRect _sellButtonHolder = null!;

    [Inject] readonly LocalizationHelper _localizationHelper = null!;
    [Inject] readonly InventoryUI _inventoryUi = null!;
    [Inject] readonly IReadableInventory _inventory = null!;
    [Inject] readonly GameConstantsScriptable _gameConstants = null!;
    [Inject] readonly SelectableElementAssetService _assetService = null!;
    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory _purchasebuttonFactory = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;
    [Inject] readonly Pool _pool = null!;

    /// <summary>The item to sell. Null if the player no longer has it.</summary>
    MutableLens<ISelectableElement>? element;
    IFillableSlotAvatar? itemAvatar;
    ISelectionButtonInfo? infoAvatar;
    ConfirmableCurrencyPurchaseButton? purchaseButton;

    /// <summary>Resolved if the player agrees, otherwise rejected.</summary>
    public Deferred CompletionPromise { get; private set; } = new();

    public void Configure(Config config)
    {
        CompletionPromise = new();
        bool isAlien = config.inventoryFullType == InventoryFullType.ALIEN;
        _sellText.Text = _localizationHelper.GetLocalizedString(isAlien ? "panel_sell_item_alien" : "panel_sell_item_torker", "menu");
        _countText.Text = $"{(isAlien ? _inventory.GetAllAliens().Count : _inventory.GetNumOwnedCharacters())} / {_gameConstants.CollectionCountLimit}";
        element = _inventoryUi.GetWrappedItem(config.instanceID);
        if (element != null)
        {
            _card.ShowTier(element.Data.CurrentTier);
            _nameText.Text = isAlien ? element.Data.LocalizedTitle : "";
            itemAvatar = _assetService.CreateAvatar(element.Data, _avatarHolder);
            infoAvatar = _assetService.CreateSelectionButtonInfo(element.Data, _avatarInfoHolder, highRes: false);
        }
        purchaseButton = _purchasebuttonFactory.Create(new()
        {
            Text = Observable.Return<string?>($"<style=\"PremiumCurrency\">+{config.sellValue.Amount}</style>"),
            ExecuteOnConfirm = ConfirmDismiss,
        }, _sellButtonHolder);
        purchaseButton.PositiveSound = uiSoundManager.GetAudioClip(UISoundManager.MenuAudio.Sell)?.audioClip;
    }

    /// <summary>Called when the player agrees to the sale.</summary>
    public ConfirmResult ConfirmDismiss()
    {
        if (CompletionPromise.IsPending()) CompletionPromise.Resolve();
        return new(IsConfirmed: true);
    }

    public void Cancel()
    {
        if (CompletionPromise.IsPending()) CompletionPromise.Reject(new InvalidOperationException("Refused sale"));
    }

    protected internal override void EscapePressed()
    {
        if (IsFullyActive) Cancel();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        itemAvatar?.ReturnToPool();
        infoAvatar?.ReturnToPool();
        purchaseButton?.ReturnToPool();
        (itemAvatar, infoAvatar, purchaseButton) = (null, null, null);
        LensUtilities.FlushLens(ref element);
        _pool.Despawn(this);
    }

    public sealed class Pool : MemoryPool<Config, SellItemPanel>
    {
        protected override void Spawned(Config config, SellItemPanel panel) => panel.Configure(config);
    }
}
