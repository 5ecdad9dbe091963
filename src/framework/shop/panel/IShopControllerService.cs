using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>Everything that the shop's screens show and do.</summary>
public interface IShopControllerService
{
    /// <summary>The entries in their order. Rejected: they can't be had now.</summary>
    IPromise<IEnumerable<ShopItem>> ListShopItems(ShopPanelContext ctx);

    /// <summary>Called once for each screen, before anything else for it.</summary>
    IVantrelWrapper? CreateControllerContext(IVantrelWrapper? panelPayload);

    /// <summary>False: there is more to buy than can be listed now.</summary>
    bool SuccessfullyGatheredAllOnlinePurchases { get; }

    /// <summary>For highlighted entries without a badge of their own.</summary>
    Observable<string> DefaultHighlightedBadgeText { get; }

    /// <summary>Settles when the preview has closed; null: there is nothing to preview.</summary>
    IPromise? PreviewItem(IVantrelWrapper? payload);

    void ItemClicked(ShopClickContext ctx);

    /// <summary>The finger is there until it is disposed of.</summary>
    IDisposable CreatePointyFinger(UIRect content);

    /// <summary>The entries are no longer the same.</summary>
    Observable<Unit>? RebuildPurchaseButtons { get; }
}
