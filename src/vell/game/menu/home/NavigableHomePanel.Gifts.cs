using Vell.Game.Shop;

namespace Vell.Game.Menu;

// The way to the gifts; its sign says how many wait there.
public sealed partial class NavigableHomePanel
{
    [Inject] readonly GiftInboxPanel.Factory giftInboxFactory = null!;
    [Inject] readonly VellGiftInbox giftInbox = null!;

    public void DiveToGiftInboxPanel() => Dive(giftInboxFactory.Create(EndDive));

    void UpdateGiftButton()
    {
        int count = giftInbox.GetAvailableGiftBoxes().Count;
        giftInboxButton.SetNotificationCount(count);
        giftInboxButton.SetActive(count > 0 && tutorialTracker.IsIdle);
    }
}
