using System.Collections;
using Kestra.Vantrel.Util.Promise;
using R3;

namespace Kestra.Vantrel;

// How the list is put together, a little in each frame, and how it appears.
public sealed partial class ShopPanelFlow
{
    /// <summary>Seconds between the first entries; the further away, the quicker they follow.</summary>
    const float Ripple = .1f;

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
        List<IPromise> hidden = [.. shopPurchasableButtons.Select(static entry => entry.HideSelf())];
        if (loadingButton != null) hidden.Insert(0, loadingButton.HideSelf());
        var allHidden = Deferred.When(hidden);
        while (allHidden.IsPending()) yield return null;
        if (RebuildingHeightHolder != null) RebuildingHeightHolder.MinHeight = ((UIRect)RebuildingHeightHolder.Transform).Rect.Height;
        else ShopScrollView.VerticalPosition = 1;
        FinishLoadingButton();
        ReturnEntries();
        if (timeSlicer.CheckShouldEndFrame()) yield return null;

        bool hasProblem = !configService.SuccessfullyGatheredAllOnlinePurchases;
        loadingButton = loadingButtonFactory.Create(new(ShopLoadingButtonFactory.LoadingType.Standard, CategoryContentParent, context));
        var isLoadingShown = loadingButton.ShowSelf();
        while (isLoadingShown.IsPending() || !isFullyActive.Value) yield return null;
        var listing = configService.ListShopItems(context);
        while (listing.IsPending()) yield return null;

        int focus = -1, wantedSection = -1;
        if (listing.IsRejected()) hasProblem = true;
        else
        {
            var sections = new OrderedDictionary<ShopTab, ShopSection>();
            foreach (var item in listing.Result)
            {
                var tab = item.PlacementInfo.ShopTab;
                if (!sections.TryGetValue(tab, out var section)) sections.Add(tab, section = new(tab));
                section.Add(item);
                if (timeSlicer.CheckShouldEndFrame()) yield return null;
            }
            foreach (var section in sections.Values.OrderBy(static section => section.ShopTab.Priority))
            {
                if (section.ShopTab.IsScrollTarget) wantedSection = shopPurchasableButtons.Count;
                foreach (var (item, place) in Arrange(section))
                {
                    if (focus < 0 && item.PlacementInfo.IsHighlighted) focus = shopPurchasableButtons.Count;
                    shopPurchasableButtons.Add(item.PlacementInfo.ButtonFactory.Create(ConfigurationOf(item, place, context)));
                    if (timeSlicer.CheckShouldEndFrame()) yield return null;
                }
            }
        }
        if (hasProblem)
        {
            shopPurchasableButtons.Add(loadingButtonFactory.Create(new(ShopLoadingButtonFactory.LoadingType.ConnectionProblem, CategoryContentParent, context)));
            if (timeSlicer.CheckShouldEndFrame()) yield return null;
        }
        var isLoadingHidden = loadingButton.HideSelf();
        while (isLoadingHidden.IsPending()) yield return null;
        FinishLoadingButton();
        if (RebuildingHeightHolder != null) RebuildingHeightHolder.MinHeight = -1;
        yield return null;
        yield return Reveal(focus < 0 ? wantedSection : focus);
    }

    /// <summary>Sets up a section, and says for each of its entries where it goes.</summary>
    IEnumerable<(ShopItem Item, UIRect Place)> Arrange(ShopSection section)
    {
        var tab = section.ShopTab;
        var container = tab.CategoryContainerPool.Spawn(tab.TitleAndDescription);
        container.LayoutRect.SetParent(CategoryContentParent, keepWorldPlace: false);
        container.LayoutRect.SetAsLastSibling();
        categoryContainers.Add((tab.CategoryContainerPool, container));
        shopPurchasableButtons.Add(container);
        foreach (var item in section.BannerCollection) yield return (item, container.MajorContentContainer);
        foreach (var item in section.MainCollection) yield return (item, container.MajorContentContainer);

        var free = new Queue<UIRect>();
        foreach (var item in section.MinorCollection)
        {
            if (free.Count == 0)
            {
                var row = tab.MinorContentContainerFactory.Create();
                row.Transform.SetParent(container.MinorContentParent, keepWorldPlace: false);
                minorContentContainers.Add(row);
                free = new(row.ContentContainers);
            }
            yield return (item, free.Dequeue());
        }
    }

    ShopPurchasableButton.Config ConfigurationOf(ShopItem item, UIRect place, ShopPanelContext context)
    {
        var (purchase, placement) = (item.PurchaseInfo, item.PlacementInfo);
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
            UnderTransform = place,
        };
    }

    IEnumerator Reveal(int focus)
    {
        if (ButtonsAppear != null) audioPlayer?.PlayClipWithGroup(ButtonsAppear, null, 1);
        bool isMoved = false;
        if (RebuildingHeightHolder != null)
        {
            var window = ShopScrollView.Viewport ?? (UIRect)ShopScrollView.Transform;
            if (focus < 0) focus = shopPurchasableButtons.FindIndex(entry => TopOf(entry, window).Y < window.Rect.Top);
        }
        else if (focus < 0) ShopScrollView.VerticalPosition = 1;
        else
        {
            isMoved = true;
            var top = TopOf(shopPurchasableButtons[focus], CategoryContentParent);
            // An entry comes to the middle, a section begins at the upper edge.
            float place = shopPurchasableButtons[focus] is ShopPanelCategoryComp ? ((UIRect)CategoryContentParent.Parent!).Rect.Top : 0;
            CategoryContentParent.LocalPosition = CategoryContentParent.LocalPosition with { Y = place - top.Y };
            ShopScrollView.VerticalPosition = Math.Clamp(ShopScrollView.VerticalPosition, 0, 1);
        }
        if (focus >= 0)
        {
            var isShown = shopPurchasableButtons[focus].ShowSelf();
            if (isMoved) while (isShown.IsPending()) yield return null;
            else yield return new WaitSeconds(Ripple);
        }
        for (int offset = 1; focus - offset >= 0 || focus + offset < shopPurchasableButtons.Count; offset++)
        {
            if (focus - offset >= 0) shopPurchasableButtons[focus - offset].ShowSelf();
            if (focus + offset < shopPurchasableButtons.Count) shopPurchasableButtons[focus + offset].ShowSelf();
            yield return new WaitSeconds(Ripple / offset);
        }
    }

    /// <summary>The middle of an entry's upper edge, as another rectangle sees it.</summary>
    static Vector3 TopOf(IShopPurchasableButton entry, UIRect space)
    {
        var area = entry.LayoutRect.Rect;
        return space.ToLocal(entry.LayoutRect.ToWorld(new(area.Center.X, area.Top, 0)));
    }

    void FinishLoadingButton()
    {
        loadingButton?.Finish();
        loadingButton = null;
    }
}
