/*
 * Drives the menu's shop with a robot's taps and takes a picture of each state. Run is one fixed
 * sequence in which each step starts from the state the previous one left, so steps can't be
 * swapped freely. PhotographList waits for the offers before a picture, and GoBack returns to the
 * root of the navigation. A wait whose condition never comes true ends with the timeout of the
 * tour's stop.
 */
using System.Collections;
using Vell.Game.Menu;
using Vell.Game.Shop;

namespace Vell.App.Debug;

/// <summary>The part of the menu's tour that visits the shop: its tab, an offer, the shop in front of another tab, and the gifts.</summary>
sealed class ShopVisit(Scene menu, Robot robot, ScreenPhotos photos)
{
    readonly PanelNavigationController navigation = menu.Container.Resolve<PanelNavigationController>();

    public IEnumerator Run()
    {
        var tab = navigation.Tabs.First(static tab => tab.AssetName == "Shop");
        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(tab)!);
        var panel = (Component)navigation.GetPanel(tab);
        yield return PhotographList(panel, "shop");
        var list = panel.GetInChildren<ScrollView>()!;
        // Position 1 is the upper end of the list, and 0 the lower end.
        foreach (var (position, photo) in new[] { (.5f, "shop_middle"), (.2f, "shop_low"), (0, "shop_end") })
        {
            list.VerticalPosition = position;
            yield return PhotographList(panel, photo);
        }
        // The last picture left the list at its lower end. It goes back to the top before the
        // first offer is tapped.
        list.VerticalPosition = 1;
        yield return new WaitRealSeconds(.5f);
        yield return robot.Tap(panel.GetInChildren<ShopPurchasableButton>()!.Button);
        yield return new WaitRealSeconds(1);
        yield return photos.Take("purchase");
        // Called directly, so the message appears whatever the player's balance is.
        menu.Container.Resolve<GameHud>().InsufficientCurrency(CurrencyType.PremiumCurrency);
        yield return new WaitRealSeconds(.6f);
        yield return photos.Take("purchase_too_dear");
        menu.Find<ShopPurchaseModal>()!.ClosePurchaseModal();
        yield return new WaitUntil(() => navigation.AtRoot);

        yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(navigation.Tabs[0])!);
        // Being at the root isn't enough here: the navigation must also accept input again before
        // the next jump into the shop.
        yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
        menu.Container.Resolve<GameHud>().SendToShopItem("buy_wink");
        yield return PhotographList(menu.Find<ShopPanelDive>()!, "shop_in_front");
        yield return GoBack();

        // The home tab shows its button for gifts only while there are any.
        if (menu.Container.Resolve<VellGiftInbox>().GetAvailableGiftBoxes().Count == 0) yield break;
        // Takes the first such button in the home panel. If another button came first, the wait
        // for the gift panel wouldn't end.
        yield return robot.Tap(((Component)navigation.GetPanel(navigation.Tabs[0])).Object.GetAllInChildren<NavigableHomePanelButton>()[0].button);
        yield return new WaitUntil(() => navigation.CurrentPanel is GiftInboxPanel gifts && gifts.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("gift_inbox");
        yield return GoBack();
    }

    IEnumerator PhotographList(Component panel, string photo)
    {
        // Without a button the expression is null, which doesn't equal true, so the wait goes on
        // until an offer exists and its price is alive.
        yield return new WaitUntil(() => panel.GetInChildren<ShopPurchasableButton>()?.PurchasablePriceComp.IsAlive() == true);
        yield return new WaitRealSeconds(1.5f);
        yield return photos.Take(photo);
    }

    IEnumerator GoBack()
    {
        // Taps the last active back button, so at least one must be active.
        yield return robot.Tap(menu.Container.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        yield return new WaitUntil(() => navigation.AtRoot);
    }
}
