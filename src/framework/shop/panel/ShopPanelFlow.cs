using R3;
using Vantrel.Shop;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>
/// The shop's list. It is built when it is first shown, when the controller reports changes, and when the last build was interrupted. A complete
/// list is kept while the screen is covered by others.
/// </summary>
public sealed partial class ShopPanelFlow : VantrelInitializableBehaviour, IPanelLifetimeListener
{
    [Authored] public UIRect CategoryContentParent = null!;
    [Authored] public ScrollView ShopScrollView = null!;

    /// <summary>Keeps the list's height while it is rebuilt. If null, the list scrolls to the highlighted entry after a rebuild.</summary>
    [Authored] public LayoutElement? RebuildingHeightHolder;
    [Authored] public AudioClip? ButtonsAppear;

    [Inject] readonly IShopControllerService configService = null!;
    [Inject] readonly ShopLoadingButtonFactory loadingButtonFactory = null!;
    [Inject] readonly FrameTimeSlicer timeSlicer = null!;
    [InjectOptional] readonly IAudioPlayer? audioPlayer;
    [Inject] readonly ShopPanelConfig config = null!;

    readonly ReactiveProperty<bool> isFullyActive = new(false);
    readonly List<(ShopPanelCategoryComp.Pool Pool, ShopPanelCategoryComp Section)> categoryContainers = [];
    readonly List<ShopMinorContentContainer> minorContentContainers = [];
    readonly List<IShopPurchasableButton> shopPurchasableButtons = [];
    ScrollIdleTracker scrollIdle = null!;
    ShopPurchasableButton? loadingButton;
    IDisposable? rebuildSignals;
    Routine? rebuild;
    ShopPanelContext? panelContext;
    bool isVisible;

    /// <summary>Whether the list is complete, or is being built.</summary>
    bool rebuildIsValid;

    /// <param name="featuredStoreItemOrigin">Has no influence on the list.</param>
    /// <returns>False if the existing list is still valid.</returns>
    public bool RebuildPurchasableButtons(FeaturedStoreItemOrigin featuredStoreItemOrigin, bool force)
    {
        if (!force && rebuildIsValid) return false;
        if (panelContext == null)
        {
            var payload = config.PanelPayloadFactory?.Create();
            // The viewport is added to the controller's payload, because parts of the entries stay at its edge while they are scrolled.
            var viewport = new ExtrasViewportRect(ShopScrollView.Viewport ?? (UIRect)ShopScrollView.Transform);
            panelContext = new(payload, configService.CreateControllerContext(payload).CreateCompoundActionResponse(viewport), this);
        }
        EndRebuild();
        rebuildIsValid = true;
        StartRoutine(ref rebuild, Rebuild(panelContext));
        return true;
    }

    public void BeforeActivation(PanelActivationContext context)
    {
        Initialize();
        (ShopScrollView.Enabled, isVisible) = (false, true);
        if (!RebuildPurchasableButtons(FeaturedStoreItemOrigin.NotFeatured, force: false))
            foreach (var entry in shopPurchasableButtons) entry.ShowSelf(immediate: true);
        rebuildSignals ??= configService.RebuildPurchaseButtons?.Subscribe(_ =>
        {
            EndRebuild();
            if (isVisible) RebuildPurchasableButtons(FeaturedStoreItemOrigin.NotFeatured, force: false);
        });
    }

    public void AfterActivation(PanelActivationContext context)
    {
        Initialize();
        (ShopScrollView.Enabled, isFullyActive.Value) = (true, true);
    }

    public void BeforeInactivation(PanelDeactivationContext context)
    {
        Initialize();
        if (context.ShouldCleanUp) StopListening();
        (ShopScrollView.Enabled, isFullyActive.Value) = (false, false);
    }

    public void AfterInactivation(PanelDeactivationContext context)
    {
        isVisible = false;
        if (rebuild is { IsDone: false }) EndRebuild();
        if (context.ShouldCleanUp) CleanPanel();
    }

    public void CleanPanel()
    {
        Initialize();
        ReturnEntries();
        EndRebuild();
        panelContext = null;
    }

    protected override void Initialized() => scrollIdle = new(ShopScrollView);
    protected override void LateFrame() => scrollIdle.Check();
    protected override void Destroyed() => StopListening();

    void StopListening()
    {
        EndRebuild();
        rebuildSignals?.Dispose();
        rebuildSignals = null;
    }

    void EndRebuild()
    {
        StopRoutine(rebuild);
        (rebuild, rebuildIsValid) = (null, false);
    }

    void ReturnEntries()
    {
        while (shopPurchasableButtons.Count > 0)
        {
            var lastEntry = shopPurchasableButtons[^1];
            shopPurchasableButtons.RemoveAt(shopPurchasableButtons.Count - 1);
            lastEntry.Finish();
        }
        foreach (var row in minorContentContainers) row.Object.Destroy();
        minorContentContainers.Clear();
        for (int i = categoryContainers.Count - 1; i >= 0; i--) categoryContainers[i].Pool.Despawn(categoryContainers[i].Section);
        categoryContainers.Clear();
    }
}
