/*
 * Plays through the gift inbox in the running game: opening it, claiming gifts, closing it and
 * opening it again. OpenInbox creates a new panel each time, so what a reopened inbox shows comes
 * from the stored state and not from the old panel.
 */
using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

public sealed class GiftInboxPanelTests : IDisposable
{
    readonly TestGame game = TestGame.InMenu();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tap_claims_a_gift_which_is_gone_when_the_inbox_is_opened_again()
    {
        var panel = OpenInbox();
        var daily = FindGift(panel, "gift_daily")!;
        game.Tap(daily.button);
        // The panel must be active again after the claim before it can be closed.
        game.Until(() => daily.animator.IsInState("Taken") && panel.IsFullyActive());
        panel.SetActive(false);
        game.Until(() => !panel.Object.IsActive);
        panel = OpenInbox();
        Assert.Null(FindGift(panel, "gift_daily"));
        Assert.NotNull(FindGift(panel, "gift_welcome"));
    }

    [Fact]
    public void Leaving_the_inbox_while_a_gift_is_being_claimed_leaves_the_other_gifts_claimable()
    {
        var panel = OpenInbox();
        panel.ClaimReward("gift_daily");
        // No frame runs between the claim and the closing, so the claim is still under way.
        panel.SetActive(false);
        // The robot taps until the reward has been shown.
        game.Robot.IsPlaying = true;
        // Waits for the reward to appear first. Otherwise the next line would be satisfied before
        // it was ever shown.
        game.Until(() => game.World.Scenes.Find<CoinRewardPanel>(includeInactive: false) != null);
        game.Until(() => game.World.Scenes.Find<CoinRewardPanel>(includeInactive: false) == null);
        // From here on the test taps by itself, and the robot must not interfere.
        game.Robot.IsPlaying = false;

        var welcome = FindGift(OpenInbox(), "gift_welcome")!;
        game.Tap(welcome.button);
        game.Until(() => welcome.animator.IsInState("Taken"));
    }

    static GiftInboxPanelClaimButton? FindGift(GiftInboxPanel panel, string id) =>
        panel.Object.GetAllInChildren<GiftInboxPanelClaimButton>().FirstOrDefault(gift => gift.Id == id);

    GiftInboxPanel OpenInbox()
    {
        var panel = game.Resolve<GiftInboxPanel.Factory>().Create(static () => { });
        panel.SetActive(true);
        game.Until(panel.IsFullyActive);
        game.Step();
        return panel;
    }
}
