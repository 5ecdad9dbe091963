using Vell.Game.Shop;
using Vell.Tests.App;

namespace Vell.Tests.Shop;

public sealed class GiftInboxPanelTests : IDisposable
{
    readonly TestGame game = TestGame.InMenu();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_gift_is_taken_with_a_tap_and_is_gone_the_next_time()
    {
        var panel = Open();
        var gifts = panel.Object.GetAllInChildren<GiftInboxPanelClaimButton>();
        Assert.Equal(["gift_daily", "gift_welcome"], gifts.Select(gift => gift.Id).Order());

        var daily = gifts.Single(gift => gift.Id == "gift_daily");
        game.Tap(daily.button);
        game.Until(() => daily.animator.IsInState("Taken") && panel.IsFullyActive());
        panel.SetActive(false);
        game.Until(() => !panel.Object.IsActive);
        Assert.Equal(["gift_welcome"], Open().Object.GetAllInChildren<GiftInboxPanelClaimButton>().Select(gift => gift.Id));
    }

    [Fact]
    public void Who_leaves_while_a_gift_is_on_its_way_finds_the_others_later()
    {
        var panel = Open();
        panel.ClaimReward("gift_daily");
        panel.SetActive(false);
        game.Robot.IsPlaying = true;
        game.Until(() => game.World.Scenes.Find<CoinRewardPanel>(includeInactive: false) != null);
        game.Until(() => game.World.Scenes.Find<CoinRewardPanel>(includeInactive: false) == null);
        game.Robot.IsPlaying = false;

        var welcome = Open().GetInChildren<GiftInboxPanelClaimButton>()!;
        game.Tap(welcome.button);
        game.Until(() => welcome.animator.IsInState("Taken"));
    }

    GiftInboxPanel Open()
    {
        var panel = game.Resolve<GiftInboxPanel.Factory>().Create(static () => { });
        panel.SetActive(true);
        game.Until(panel.IsFullyActive);
        game.Step();
        return panel;
    }
}
