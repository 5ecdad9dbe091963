/*
 * Rebuild runs as a routine that hides and returns the old entries, shows a loading button,
 * requests the items and sorts them into one ShopSection per tab. Arrange then lays out each
 * section while ConfigurationOf fills in its buttons, and Reveal makes the result appear.
 * EndRebuild can stop the routine between frames, so whatever has been created is kept in fields,
 * where the next run or ReturnEntries finds it. The order of shopPurchasableButtons matters: the
 * indices for scrolling and revealing refer to it.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;

namespace Kestra.Vantrel;

// Builds the list over several frames and then reveals the entries one after the other.
public sealed partial class ShopPanelFlow
{
    /// <summary>The delay between the first two entries to appear, in seconds. It gets shorter with the distance from the first entry.</summary>
    const float RevealDelay = .1f;

    /// <summary>
    /// Splits a tab's items by placement type, so that Arrange can put banners first and small
    /// entries last however the controller mixes them. Within a type, the controller's order
    /// remains.
    /// </summary>
    sealed class ShopSection(ShopTab tab)
    {
        public ShopTab ShopTab { get; } = tab;
        public List<ShopItem> BannerCollection { get; } = [];
        public List<ShopItem> MainCollection { get; } = [];
        public List<ShopItem> MinorCollection { get; } = [];

        public void Add(ShopItem item) => (item.PlacementInfo.ShopPlacementType switch
        {
            ShopPlacementType.Banner => BannerCollection,
            ShopPlacementType.Small => MinorCollection,
            _ => MainCollection,
        }).Add(item);
    }

    IEnumerator Rebuild(ShopPanelContext context)
    {
        // The list is filled at once, so all entries start to hide together. A loading button is
        // still there only if the previous build was stopped early. It isn't among
        // shopPurchasableButtons and has to be added separately.
        List<IPromise> hidePromises = [.. shopPurchasableButtons.Select(static entry => entry.HideSelf())];
        if (loadingButton != null) hidePromises.Insert(0, loadingButton.HideSelf());
        var allHidden = Deferred.When(hidePromises);
        while (allHidden.IsPending()) yield return null;
        // Keeps the height of the list while it is empty. Without a holder for it, the list scrolls to its top (1).
        if (RebuildingHeightHolder != null) RebuildingHeightHolder.MinHeight = ((UIRect)RebuildingHeightHolder.Transform).Rect.Height;
        else ShopScrollView.VerticalPosition = 1;
        FinishLoadingButton();
        // Must follow the reading of the height above, which needs the old entries still in place.
        ReturnEntries();
        if (timeSlicer.CheckShouldEndFrame()) yield return null;

        // Concerns the online offers, which are loaded before the list is requested.
        bool hasProblem = !configService.SuccessfullyGatheredAllOnlinePurchases;
        loadingButton = loadingButtonFactory.Create(new(ShopLoadingButtonFactory.LoadingType.Standard, CategoryContentParent, context));
        // Also waits for AfterActivation, so the items aren't requested while the screen is still
        // opening.
        var loadingShowPromise = loadingButton.ShowSelf();
        while (loadingShowPromise.IsPending() || !isFullyActive.Value) yield return null;
        var itemsPromise = configService.ListShopItems(context);
        while (itemsPromise.IsPending()) yield return null;

        // Both are indices into shopPurchasableButtons, with -1 for none.
        int focusIndex = -1, targetSectionIndex = -1;
        if (itemsPromise.IsRejected()) hasProblem = true;
        else
        {
            // Keeps the order in which tabs first occur. As OrderBy is stable, tabs of equal
            // priority stay in that order: priorities 5, 1, 5 give the second tab, then the first,
            // then the third.
            var sections = new OrderedDictionary<ShopTab, ShopSection>();
            foreach (var item in itemsPromise.Result)
            {
                var tab = item.PlacementInfo.ShopTab;
                if (!sections.TryGetValue(tab, out var section)) sections.Add(tab, section = new(tab));
                section.Add(item);
                if (timeSlicer.CheckShouldEndFrame()) yield return null;
            }
            foreach (var section in sections.Values.OrderBy(static section => section.ShopTab.Priority))
            {
                // Arrange runs lazily and adds the section's container on its first step, so the
                // current count is the container's index. With 4 entries so far, the container
                // gets index 4 and its first item index 5. If several sections are targets, the
                // last one counts.
                if (section.ShopTab.IsScrollTarget) targetSectionIndex = shopPurchasableButtons.Count;
                foreach (var (item, parent) in Arrange(section))
                {
                    // Read before the button is added, so the count is the index it is about to
                    // get. Only the first highlighted entry counts.
                    if (focusIndex < 0 && item.PlacementInfo.IsHighlighted) focusIndex = shopPurchasableButtons.Count;
                    shopPurchasableButtons.Add(item.PlacementInfo.ButtonFactory.Create(ConfigurationOf(item, parent, context)));
                    if (timeSlicer.CheckShouldEndFrame()) yield return null;
                }
            }
        }
        // Reached after a rejected request, when this is the only entry, and also after an
        // incomplete one, when it follows the entries that did load. As a normal entry, it is
        // revealed and returned with the others.
        if (hasProblem)
        {
            shopPurchasableButtons.Add(loadingButtonFactory.Create(new(ShopLoadingButtonFactory.LoadingType.ConnectionProblem, CategoryContentParent, context)));
            if (timeSlicer.CheckShouldEndFrame()) yield return null;
        }
        var loadingHidePromise = loadingButton.HideSelf();
        while (loadingHidePromise.IsPending()) yield return null;
        FinishLoadingButton();
        // A negative height sets no minimum.
        if (RebuildingHeightHolder != null) RebuildingHeightHolder.MinHeight = -1;
        // Waits for the layout, because the positions of the entries are needed next.
        yield return null;
        yield return Reveal(focusIndex < 0 ? targetSectionIndex : focusIndex);
    }

    /// <summary>Creates a section and returns its entries with their parent rectangles.</summary>
    IEnumerable<(ShopItem Item, UIRect Parent)> Arrange(ShopSection section)
    {
        var tab = section.ShopTab;
        var container = tab.CategoryContainerPool.Spawn(tab.TitleAndDescription);
        container.LayoutRect.SetParent(CategoryContentParent, keepWorldPlace: false);
        container.LayoutRect.SetAsLastSibling();
        // The pool is stored too, because tabs may use different pools and ReturnEntries must give
        // each container back to its own.
        categoryContainers.Add((tab.CategoryContainerPool, container));
        // The container is an entry as well, so that it is shown and hidden along with its items.
        shopPurchasableButtons.Add(container);
        foreach (var item in section.BannerCollection) yield return (item, container.MajorContentContainer);
        foreach (var item in section.MainCollection) yield return (item, container.MajorContentContainer);

        // A new row is made only when the last one is full. With 3 slots per row, 7 small entries
        // make rows at the first, fourth and seventh entry, and two slots stay empty. A row must
        // have at least one slot, or Dequeue throws.
        var freeSlots = new Queue<UIRect>();
        foreach (var item in section.MinorCollection)
        {
            if (freeSlots.Count == 0)
            {
                var row = tab.MinorContentContainerFactory.Create();
                row.Transform.SetParent(container.MinorContentParent, keepWorldPlace: false);
                minorContentContainers.Add(row);
                freeSlots = new(row.ContentContainers);
            }
            yield return (item, freeSlots.Dequeue());
        }
    }

    ShopPurchasableButton.Config ConfigurationOf(ShopItem item, UIRect parent, ShopPanelContext context)
    {
        var (purchase, placement) = (item.PurchaseInfo, item.PlacementInfo);
        // OnClickedPayload is read at the click, so a later change to it takes effect, whereas
        // IsHighlighted is read now and needs a rebuild.
        return new()
        {
            TitleAndDescription = purchase.ButtonTitleAndDescription,
            LocalizedCost = purchase.ButtonLocalizedCost,
            IsInteractable = purchase.IsInteractable,
            IconFactory = purchase.ButtonIconFactory,
            LocalizedFeatureText = purchase.BadgeText ?? (placement.IsHighlighted ? configService.DefaultHighlightedBadgeText : null),
            ShowPointyFinger = placement.ShowPointyFinger?.CombineLatest(isFullyActive, scrollIdle.IsSettled,
                static (isWanted, isActive, isSettled) => isWanted && isActive && isSettled),
            OnClicked = () => configService.ItemClicked(new(context, item.OnClickedPayload)),
            IsHighlighted = placement.IsHighlighted,
            IsSmall = placement.ShopPlacementType == ShopPlacementType.Small,
            BannerFactory = placement.BannerFactory,
            ShopPanelContext = context,
            Extras = item.Extras,
            UnderTransform = parent,
        };
    }

    /// <summary>Shows the entry at the index first, then its neighbours on both sides.</summary>
    /// <param name="focusIndex">-1 to start with the first entry in view.</param>
    IEnumerator Reveal(int focusIndex)
    {
        if (ButtonsAppear != null) audioPlayer?.PlayClipWithGroup(ButtonsAppear, audioMixerGroup: null, volume: 1);
        bool hasScrolled = false;
        if (RebuildingHeightHolder != null)
        {
            // The scroll position is left alone here. With the viewport's top at 100 and entries
            // at 150, 40 and -60, the second is the first in view.
            var viewport = ShopScrollView.Viewport ?? (UIRect)ShopScrollView.Transform;
            if (focusIndex < 0) focusIndex = shopPurchasableButtons.FindIndex(entry => TopOf(entry, viewport).Y < viewport.Rect.Top);
        }
        else if (focusIndex < 0) ShopScrollView.VerticalPosition = 1;
        else
        {
            hasScrolled = true;
            var top = TopOf(shopPurchasableButtons[focusIndex], CategoryContentParent);
            // An entry is centred, while a section is aligned with the top edge.
            float targetY = shopPurchasableButtons[focusIndex] is ShopPanelCategoryComp ? ((UIRect)CategoryContentParent.Parent!).Rect.Top : 0;
            // Moves the content so that the entry's top edge lands on targetY in the parent. With
            // unscaled content, a top at -800 and a target of 0 give a Y of 800. The clamp below
            // then keeps the list from being scrolled past its ends.
            CategoryContentParent.LocalPosition = CategoryContentParent.LocalPosition with { Y = targetY - top.Y };
            ShopScrollView.VerticalPosition = Math.Clamp(ShopScrollView.VerticalPosition, 0, 1);
        }
        if (focusIndex >= 0)
        {
            var showPromise = shopPurchasableButtons[focusIndex].ShowSelf();
            if (hasScrolled) while (showPromise.IsPending()) yield return null;
            else yield return new WaitSeconds(RevealDelay);
        }
        // With index 2 of 6 entries, 1 and 3 follow, then 0 and 4, then 5, after pauses of 0.1 and
        // 0.05 seconds. With -1, the left side is always out of range and the right side starts at
        // 0, so the list appears from its beginning.
        for (int offset = 1; focusIndex - offset >= 0 || focusIndex + offset < shopPurchasableButtons.Count; offset++)
        {
            if (focusIndex - offset >= 0) shopPurchasableButtons[focusIndex - offset].ShowSelf();
            if (focusIndex + offset < shopPurchasableButtons.Count) shopPurchasableButtons[focusIndex + offset].ShowSelf();
            yield return new WaitSeconds(RevealDelay / offset);
        }
    }

    /// <summary>The centre of an entry's top edge in the coordinates of another rectangle.</summary>
    static Vector3 TopOf(IShopPurchasableButton entry, UIRect coordinateSpace)
    {
        var area = entry.LayoutRect.Rect;
        return coordinateSpace.ToLocal(entry.LayoutRect.ToWorld(new(area.Center.X, area.Top, 0)));
    }

    void FinishLoadingButton()
    {
        // Clearing the field lets this be called again without effect and tells the next build
        // that no loading button is left to hide.
        loadingButton?.Finish();
        loadingButton = null;
    }
}
