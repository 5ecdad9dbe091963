/*
 * Runs the buttons for a crystal in a slot. The factory claims a pooled instance, places it and
 * calls Configure, which subscribes to the crystal and its panel; the crystal's onChange then
 * leads to UpdateConfigurationState, which picks the visible buttons. While HoldSlotOverride is
 * true, a lens requested from the slot freezes what the slot shows. ReturnToPool undoes this
 * through Clean, which Configure also calls first, so that an instance can serve one crystal after
 * another.
 */
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using R3;
using Vell.Framework.Localization;
using Vell.Game.Ads;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.Game.Collection;

/// <summary>
/// The buttons below a crystal: open it, open it sooner for gems, or watch a video that shortens the wait. While it opens, its slot goes on
/// showing it until the reward screens cover the panel.
/// </summary>
public sealed class FillableSlotFunctionLoot : VantrelInitializableBehaviour, IFillableSlotFunction
{
    internal const string Template = "Prefabs/UI/FillableSlotFunctionLoot";

    /// <summary>By how many seconds a video shortens the wait.</summary>
    const int TimerReduction = 7200;

    [Authored] public Button openButton = null!;
    [Authored] public Button rewardVideoButton = null!;
    [Authored] public UIRect currencyOpenButtonArea = null!;

    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory purchaseButtonFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly GameHud HUD = null!;
    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly SequencePanelService _sequencePanelService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly PoolingService pool = null!;
    [InjectOptional] readonly VellWaterfallAdManager? _vellAdManager;

    SelectableLootWrapper? lootWrapper;
    IPanel? parentPanel;
    FillableSlot slot = null!;
    ConfirmableCurrencyPurchaseButton? purchaseButton;

    /// <summary>Keeps the crystal in the slot while it is being opened.</summary>
    Lens? hold;

    /// <summary>Whether the button for a crystal that is ready is hidden.</summary>
    bool hideSecondary;

    public void Configure(FillableSlot slot, SelectableLootWrapper lootWrapper, IPanel? parentPanel)
    {
        Clean();
        (this.slot, this.lootWrapper, this.parentPanel, hideSecondary) = (slot, lootWrapper, parentPanel, true);
        lootWrapper.onChange += UpdateConfigurationState;
        lootWrapper.HoldSlotOverride.OnValueChanged += UpdateHold;
        // Ends the hold even if the crystal's HoldSlotOverride is still true at that moment.
        if (parentPanel != null) parentPanel.OnFullyInSequence += ReleaseSlot;
        _vellAdManager?.PreloadPlacement(AdPlacement.OpenLootRewardVideo);
        // An attempt only checks the balance; the gems are offered for the crystal in
        // PurchaseOpenLoot, after the player confirms.
        purchaseButton = purchaseButtonFactory.Create(new()
        {
            ExecuteOnAttempt = VerifyCrystalCanBeOpened,
            ExecuteOnConfirm = PurchaseOpenLoot,
            Purpose = UIText.Menu("panel_home_open_now").Localize(localizationHelper),
            Text = lootWrapper.Price.ToObservable().Select(static price => (string?)$"<style=\"PremiumCurrency\">{price}</style>"),
        }, currencyOpenButtonArea);
        purchaseButton.DisableSyncingText();
        UpdateConfigurationState();
    }

    /// <summary>
    /// Configure hides the button for a ready crystal again, so this must be called after it, as
    /// FillableSlot does.
    /// </summary>
    public void ShowSecondary()
    {
        hideSecondary = false;
        UpdateConfigurationState();
    }

    public void UpdateConfigurationState()
    {
        // The video's callbacks can arrive after this instance went back to the pool, when there
        // is no crystal.
        if (lootWrapper == null) return;
        // A ready crystal shows at most the open button. One that still waits shows the gem
        // button, and the video button if a video is available, but only if its timer can be
        // skipped; otherwise it shows none of the three.
        bool isReady = lootWrapper.GetRemainingTime() == 0, canSkip = !isReady && lootWrapper.LootInstance.LootBase.IsTimerSkippable;
        openButton.Object.SetActive(isReady && !hideSecondary);
        currencyOpenButtonArea.Object.SetActive(canSkip);
        // Without an ad manager the comparison is null == true, which is false, so the button
        // stays hidden.
        rewardVideoButton.Object.SetActive(canSkip && _vellAdManager?.RewardedVideoIsAvailable(AdPlacement.OpenLootRewardVideo) == true);
    }

    public void OpenLoot() => lootWrapper?.AttempOpenLoot(parentPanel);

    /// <summary>Offers the video, plays it, and shortens the wait if the player has watched it.</summary>
    public void ViewedRewardVideo()
    {
        // The local variable keeps the crystal for the callbacks below, so the reduction goes to
        // the one the video was watched for, even if this instance has been cleaned or configured
        // for another since.
        if (lootWrapper is not { } loot || _vellAdManager == null) return;
        _sequencePanelService.RewardedVideoSequenceLootTimer(parentPanel, loot, TimerReduction).Done(() =>
            _vellAdManager.DisplayRewardedPlacement(AdPlacement.OpenLootRewardVideo, ProfileModificationReason.AdWatchLootUnlock)
                .Done(video =>
                {
                    Snitch.Log("FocusPanelLoot: ViewedRewardVideo: Video done");
                    profileInterface.LowerLootBoxTimer(loot.LootInstance, TimerReduction, AdPlacement.OpenLootRewardVideo, video.AdServerID);
                })
                .Fail(static error => Snitch.Log("FocusPanelLoot: ViewedRewardVideo: Video Failed: " + error?.Message))
                .Always(() =>
                {
                    // Runs after success and failure alike, so that the next video is requested
                    // and the video button reflects whether one is available.
                    _vellAdManager.PreloadPlacement(AdPlacement.OpenLootRewardVideo);
                    UpdateConfigurationState();
                }));
    }

    public void ReturnToPool()
    {
        Clean();
        pool.Release(this);
    }

    void Clean()
    {
        if (lootWrapper != null)
        {
            lootWrapper.onChange -= UpdateConfigurationState;
            lootWrapper.HoldSlotOverride.OnValueChanged -= UpdateHold;
        }
        if (parentPanel != null) parentPanel.OnFullyInSequence -= ReleaseSlot;
        purchaseButton?.ReturnToPool();
        (lootWrapper, parentPanel, purchaseButton) = (null, null, null);
        // Comes last because finishing the hold makes the slot redraw itself, which can lead back
        // into this class; by then the subscriptions and references are gone.
        ReleaseSlot();
    }

    bool VerifyCrystalCanBeOpened()
    {
        if (lootWrapper == null) return false;
        if (inventory.IsCurrencySufficient(CurrencyType.PremiumCurrency, lootWrapper.Price.Current)) return true;
        HUD.InsufficientCurrency(CurrencyType.PremiumCurrency);
        return false;
    }

    ConfirmResult PurchaseOpenLoot()
    {
        // Checked again because the balance or the price may have changed between the attempt and
        // the confirmation. It also covers a missing crystal, on which the next line relies.
        if (!VerifyCrystalCanBeOpened()) return new(IsConfirmed: false);
        lootWrapper!.AttempOpenLoot(parentPanel, new(CurrencyType.PremiumCurrency, lootWrapper.Price.Current));
        return new(IsConfirmed: true);
    }

    void UpdateHold()
    {
        // The crystal can't be null here, since Clean unsubscribes this handler before it clears
        // the field. A repeated true keeps the existing lens, because a second one would overwrite
        // the first, which would then never finish and leave the slot frozen.
        if (!lootWrapper!.HoldSlotOverride.Current) ReleaseSlot();
        else hold ??= slot.RequestHold();
    }

    void ReleaseSlot()
    {
        // The field is cleared before Finish, whose handler calls the slot's SetupArt. That can
        // return this instance to the pool and so call ReleaseSlot again, which then finds null
        // and does nothing.
        var releasedHold = hold;
        hold = null;
        releasedHold?.Finish();
    }

    /// <summary>Hands out pooled buttons.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<FillableSlotFunctionLoot>(instantiator, pool, poolRoot, Template, madeInAdvance: 1), IFillableSlotFunctionFactory
    {
        /// <summary>The buttons fill the rectangle. Null if the element isn't a crystal.</summary>
        public IFillableSlotFunction? Create(FillableSlot slot, ISelectableElement element, IPanel? parentPanel, UIRect parent)
        {
            if (element is not SelectableLootWrapper crystal) return null;
            var function = Claim();
            // The instance may come from another parent, so its place, size and scale are set anew
            // before Configure fills it.
            function.Transform.SetParent(parent, keepWorldPlace: false);
            ((UIRect)function.Transform).FillParentContainer();
            function.Transform.LocalScale = Vector3.One;
            function.Configure(slot, crystal, parentPanel);
            return function;
        }
    }
}
