/*
 * Fills the purchase window for one offer and empties it again. The pool calls Configure when it
 * hands out the window and ClearModal when it takes it back; in between, LateFrame calls
 * FitHeight. Configure keeps the banner, picture, rows and button that it creates in fields, so
 * that ClearModal can give them back, and collects its subscriptions in one bag that is cleared
 * there.
 */
using R3;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

// The part of the window that shows the offer.
public sealed partial class ShopPurchaseModal
{
    [Authored] public UIRect ConfirmButtonParent = null!;
    [Authored] public Label titleText = null!;
    [Authored] public Label descriptionText = null!;
    [Authored] public Label hintText = null!;

    /// <summary>The template of the rows, which is itself not shown. Its parent contains all rows.</summary>
    [Authored] public ShopModalListItem shopModalListItemTemplate = null!;
    [Authored] public UIRect bannerArea = null!;
    [Authored] public SceneObject previewCompHandle = null!;
    [Authored] public UIRect previewAvatarArea = null!;
    [Authored] public SceneObject itemListCompHandle = null!;
    [Authored] public UIRect buttonHighlightRect = null!;

    [Inject] readonly ConfirmableCurrencyPurchaseButton.Factory confirmableButtonFactory = null!;
    [Inject] readonly ShopModalListItem.Pool listItemPool = null!;

    /// <summary>The height of the window with <see cref="MaxVisibleRows"/> rows.</summary>
    internal const int FullHeight = 1646;

    /// <summary>The number of rows that are visible without scrolling, and the height of one with the gap below it.</summary>
    const int MaxVisibleRows = 4, RowHeight = 196;

    readonly List<IFinishableRectContent> activeItems = [];
    UIRect itemListHandle = null!;
    Vector2 fullSize;
    DisposableBag subscriptions;
    IFinishableRectContent? previewIcon;
    ShopBanner? activeBanner;
    ConfirmableCurrencyPurchaseButton? confirmButton;
    /// <summary>
    /// Null while the window shows no offer, which FitHeight, LateFrame and Confirm check for.
    /// </summary>
    Config? currentConfig;
    IDisposable? pointyFinger;

    protected override void Initialized()
    {
        // Has to be read before the next line, because finishing the template row destroys it: it
        // belongs to no pool.
        itemListHandle = (UIRect)shopModalListItemTemplate.Transform.Parent!;
        shopModalListItemTemplate.Finish();
        // The authored size, taken before FitHeight changes it. Its height is the upper limit from
        // then on.
        fullSize = Panel.MainPanel.SizeDelta;
        scrollIdle = new(ModalScrollView);
    }

    void Configure(Config config)
    {
        // Comes first because the rows need itemListHandle and the finger needs scrollIdle, both
        // set in Initialized.
        Initialize();
        (currentConfig, WasClosed) = (config, false);
        var preview = config.PreviewHighlightInformation;
        var bannerPlace = bannerArea.Object.Get<BannerPlace>()!;
        // True if the window itself shows the prize and title, false if that is left to the
        // banner.
        bannerPlace.HasPrize = bannerPlace.HasTitle = preview != null;
        activeBanner = config.BannerFactory?.Create(bannerArea);
        previewCompHandle.SetActive(preview != null);
        previewIcon = preview?.PreviewIconFactory.Create(previewAvatarArea);
        BindText(titleText, preview?.PreviewTitleAndDescription.LocalizedTitle);
        BindText(descriptionText, preview?.PreviewTitleAndDescription.LocalizedDescription);
        hintText.Text = config.Hint?.Invoke() ?? "";
        itemListCompHandle.SetActive(config.ContentList.Count > 0);
        foreach (var content in config.ContentList)
        {
            var row = listItemPool.Spawn(new(this, content));
            row.Transform.SetParent(itemListHandle, keepWorldPlace: false);
            (row.Transform.LocalScale, row.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
            activeItems.Add(row);
        }
        confirmButton = confirmableButtonFactory.Create(new()
        {
            Text = config.CostText.Select(static cost => (string?)cost),
            ExecuteOnAttempt = config.CheckCanMakePurchase,
            ExecuteOnConfirm = Confirm,
            Color = KitColor.Teal,
        }, ConfirmButtonParent);
        // The finger shows only when it is requested, the window has fully appeared, the list has
        // settled and no preview was opened. CombineLatest emits nothing until each source has a
        // value, so DefaultIfEmpty supplies false if the request ends without one.
        config.TutorialHighlight?.DefaultIfEmpty(false)
            .CombineLatest(isFullyActive, isDiving, scrollIdle.IsSettled,
                static (isRequested, isActive, isDiving, isSettled) => isRequested && isActive && isSettled && !isDiving)
            .Subscribe(UpdatePointyFinger).AddTo(ref subscriptions);
    }

    /// <summary>Makes the window as high as its rows need, as far as the screen allows.</summary>
    void FitHeight()
    {
        if (currentConfig == null) return;
        var (window, size) = (Panel.MainPanel, Panel.MainPanel.SizeDelta);
        // One row needs 1646 - 3 * 196 = 1058, none needs 862, and four or more need the full
        // 1646, with the rest reached by scrolling.
        float neededHeight = FullHeight - (MaxVisibleRows - Math.Min(currentConfig.ContentList.Count, MaxVisibleRows)) * RowHeight;
        // Subtracts the part of the height that comes from the window's anchors, because the size delta doesn't include it.
        float height = Math.Min(fullSize.Y, neededHeight - (window.Rect.Height - size.Y));
        // Skips differences of up to half a unit, so that rounding doesn't resize the window again
        // and again.
        if (MathF.Abs(height - size.Y) > .5f) window.SizeDelta = size with { Y = height };
    }

    void ClearModal()
    {
        // Otherwise the caller for this offer would also receive purchases of the next one.
        PurchaseClicked = null;
        // Must precede the resets at the end: setting isDiving to false while isFullyActive is
        // still true could bring the finger back.
        subscriptions.Clear();
        UpdatePointyFinger(false);
        confirmButton?.ReturnToPool();
        previewIcon?.Finish();
        activeBanner?.Finish();
        foreach (var row in activeItems) row.Finish();
        activeItems.Clear();
        (confirmButton, previewIcon, activeBanner, currentConfig) = (null, null, null, null);
        (isDiving.Value, isFullyActive.Value) = (false, false);
    }

    void BindText(Label label, Observable<string>? text)
    {
        // Removes the previous offer's text, which would otherwise stay if there is no new text or
        // it arrives later.
        label.Text = "";
        text?.Subscribe(value => label.Text = value).AddTo(ref subscriptions);
    }

    void UpdatePointyFinger(bool show)
    {
        // Repeated true values keep the existing finger instead of creating a second one.
        if (show) pointyFinger ??= shopConfig.CreatePointyFinger(buttonHighlightRect);
        else
        {
            pointyFinger?.Dispose();
            pointyFinger = null;
        }
    }
}
