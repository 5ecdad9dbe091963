using Vell.Game.Shop;

namespace Vell.Game.Menu;

// The button for the gifts. Its badge shows how many there are.
public sealed partial class NavigableHomePanel
{
    [Inject] readonly GiftInboxPanel.Factory giftInboxFactory = null!;
    [Inject] readonly VellGiftInbox giftInbox = null!;

    public void DiveToGiftInboxPanel() => OpenInFront(giftInboxFactory.Create(onClose: EndDive));

    void UpdateGiftButton()
    {
        int count = giftInbox.GetAvailableGiftBoxes().Count;
        giftInboxButton.SetNotificationCount(count);
        giftInboxButton.SetActive(count > 0 && tutorialTracker.IsIdle);
    }
}
