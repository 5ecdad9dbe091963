using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>Provides the content of the shop's screens and handles clicks on their entries.</summary>
public interface IShopControllerService
{
    /// <summary>The entries in display order. Rejected if they can't be loaded.</summary>
    IPromise<IEnumerable<ShopItem>> ListShopItems(ShopPanelContext ctx);

    /// <summary>Creates the controller's payload for a screen. Called once for each screen, before any other method.</summary>
    IVantrelWrapper? CreateControllerContext(IVantrelWrapper? panelPayload);

    /// <summary>Whether all online offers could be loaded. If false, the list may be incomplete.</summary>
    bool SuccessfullyGatheredAllOnlinePurchases { get; }

    /// <summary>The badge text for highlighted entries that have none of their own.</summary>
    Observable<string> DefaultHighlightedBadgeText { get; }

    /// <summary>Shows a preview of the entry. The promise resolves when the preview closes; null if there is none.</summary>
    IPromise? PreviewItem(IVantrelWrapper? payload);

    void ItemClicked(ShopClickContext ctx);

    /// <summary>Points a finger at the rectangle until the returned object is disposed of.</summary>
    IDisposable CreatePointyFinger(UIRect content);

    /// <summary>Emits when the entries have changed and the list must be rebuilt.</summary>
    Observable<Unit>? RebuildPurchaseButtons { get; }
}
