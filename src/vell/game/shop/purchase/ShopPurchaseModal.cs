using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>
/// The window of one offer: what it contains, and the button that pays for it. It buys nothing itself. The caller receives a promise for each
/// confirmed purchase, settles it when the outcome is known, closes the window and returns it to its pool.
/// </summary>
public sealed partial class ShopPurchaseModal : FrontWindow, IPanelLifetimeListener
{
    internal const string Template = "Prefabs/UI/ShopPurchaseModal";

    public sealed class Config
    {
        public ShopBanner.Factory? BannerFactory { get; init; }
        public PreviewHighlightInformation? PreviewHighlightInformation { get; init; }
        public IReadOnlyList<ShopModalListItem.ContentConfig> ContentList { get; init; } = [];

        /// <summary>A finger points at the price while the value is true.</summary>
        public Observable<bool>? TutorialHighlight { get; init; }
        public required Observable<string> CostText { get; init; }
        public required Func<bool> CheckCanMakePurchase { get; init; }

        /// <summary>The text above the price, which may change while the window is open.</summary>
        public Func<string>? Hint { get; init; }

        /// <summary>What a tap on the offer's picture shows; null for nothing.</summary>
        public IVantrelWrapper? PreviewPayload { get; init; }
    }

    /// <summary>In seconds. Prevents a tap that was meant for something below from closing the window.</summary>
    [Authored] public float minimumTimeBeforeClosable = .25f;
    [Authored] public DepthPanel Panel = null!;
    [Authored] public ScrollView ModalScrollView = null!;

    /// <summary>Opens previews and creates the tutorial's finger.</summary>
    [Inject] readonly IShopControllerService shopConfig = null!;

    /// <summary>While any of these exists, the player can't close the window.</summary>
    readonly LensManager<Lens> lockOpenLenses = new();

    /// <summary>Whether a preview was opened. Stays true after the preview is closed, so the tutorial's finger doesn't return.</summary>
    readonly ReactiveProperty<bool> isDiving = new(false);

    /// <summary>Whether the window has fully appeared.</summary>
    readonly ReactiveProperty<bool> isFullyActive = new(false);
    ScrollIdleTracker scrollIdle = null!;

    /// <summary>Exists while a preview is open.</summary>
    Lens? previewBoxLockLens;
    Deferred? purchase;

    event Action<Deferred>? PurchaseClicked;

    /// <summary>Whether the player has closed the window.</summary>
    public bool WasClosed { get; private set; }

    /// <summary>Emits each confirmed purchase. The price button waits until it is settled, and then shows the outcome.</summary>
    public Observable<Deferred> ObservePurchaseRequested() =>
        Observable.FromEvent<Deferred>(handler => PurchaseClicked += handler, handler => PurchaseClicked -= handler);

    public void ClosePurchaseModal()
    {
        if (lockOpenLenses.AnyLensesExist() || WasClosed) return;
        WasClosed = true;
        Panel.SetActive(false);
    }

    public void OnPreviewClick() => DoPreview(currentConfig?.PreviewPayload);

    public void DoPreview(IVantrelWrapper? payload)
    {
        // Only one preview at a time, and none while a purchase is in progress.
        if (previewBoxLockLens != null || purchase?.IsPending() == true || shopConfig.PreviewItem(payload) is not { } preview) return;
        isDiving.Value = true;
        Panel.SetDive(true);
        previewBoxLockLens ??= lockOpenLenses.CreateLens();
        preview.Always(() => Panel.SetDive(false));
    }

    public void BeforeActivation(PanelActivationContext context)
    {
        isFullyActive.Value = false;
        EnterForeground();
    }

    public void AfterActivation(PanelActivationContext context)
    {
        isFullyActive.Value = true;
        LensUtilities.FlushLens(ref previewBoxLockLens);
        StartRoutine(HoldOpen());
    }

    public void BeforeInactivation(PanelDeactivationContext context)
    {
        isFullyActive.Value = false;
        // A preview is opening, which must be the foremost window.
        if (!context.ShouldCleanUp) LeaveForeground();
    }

    public void AfterInactivation(PanelDeactivationContext context) => LeaveForeground();

    protected internal override void EscapePressed()
    {
        if (isFullyActive.Value) ClosePurchaseModal();
    }

    protected override void LateFrame()
    {
        FitHeight();
        if (currentConfig?.Hint is { } hint) hintText.Text = hint();
        scrollIdle.Check();
    }

    IEnumerator HoldOpen()
    {
        using var lens = lockOpenLenses.CreateLens();
        yield return new WaitSeconds(minimumTimeBeforeClosable);
    }

    ConfirmResult Confirm()
    {
        if (previewBoxLockLens != null || currentConfig?.CheckCanMakePurchase() != true) return new(IsConfirmed: false);
        // Without a subscriber there is no purchase to wait for.
        if (PurchaseClicked == null) return new(IsConfirmed: true);
        purchase = new();
        purchase.Always(lockOpenLenses.CreateLens().Finish);
        PurchaseClicked.Invoke(purchase);
        return new(IsConfirmed: true, purchase);
    }

    public sealed class Pool : MemoryPool<Config, ShopPurchaseModal>
    {
        protected override void Spawned(Config config, ShopPurchaseModal modal) => modal.Configure(config);
        protected override void Despawned(ShopPurchaseModal modal) => modal.ClearModal();
    }
}
