/*
 * Tests single announcement banners in a small service scene, without a server or the menu around
 * them. The constructor creates a banner that isn't shown yet, and each test shows it and lets
 * time pass before it checks the labels or EngagePromise. That promise resolves when the player
 * accepts the banner and fails when the player dismisses it, and the banner is destroyed in both
 * cases. The prize tests build their own banner from a template, with the rewards supplied through
 * the container.
 */
using Vell.App.Debug;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Tests.Menu;

namespace Vell.Tests.LiveEvents;

public sealed class LiveOpsBannerTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly LiveOpsBanner banner;

    public LiveOpsBannerTests()
    {
        scene.Test.Step();
        banner = BannersPage.CreateBanner(scene.Services, "frost_crown");
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_banner_shows_its_title_its_successor_and_the_time_left()
    {
        banner.Show();
        scene.Test.RunSeconds(1);
        Assert.Equal("Frost Crown", GetText("Title"));
        Assert.Equal("Followed by the Ember Run", GetText("Next"));
        // The gallery's banners end 36 hours after they are created.
        Assert.Equal("36:00:00 left", GetText("Left"));
    }

    [Fact]
    public void A_tap_on_a_banners_button_counts_only_after_the_banner_has_fully_appeared_and_is_then_final()
    {
        // The banner hasn't been shown yet, so its button may still be inactive.
        var button = banner.Object.GetAllInChildren<Button>(includeInactive: true).First(button => button.Object.Name == "Engage");
        banner.Show();
        scene.Test.Step(3);
        // After three frames the banner is still appearing. This press must be lost and not
        // remembered, so the promise is still pending a second later.
        button.Submitted(new());
        scene.Test.RunSeconds(1);
        Assert.True(banner.EngagePromise.IsPending());

        button.Submitted(new());
        // Dismissing the banner no longer has an effect.
        banner.Finish();
        // The promise resolves only after the banner has closed: it is still pending after 0.1
        // seconds and resolved after 0.5.
        scene.Test.RunSeconds(.1);
        Assert.True(banner.EngagePromise.IsPending());
        scene.Test.RunSeconds(.4);
        Assert.True(banner.EngagePromise.IsResolved());
        Assert.False(banner.IsAlive());
    }

    [Fact]
    public void Escape_dismisses_a_banner_even_while_it_is_still_appearing()
    {
        banner.Show();
        scene.Test.Step(3);
        var input = new InputState();
        input.KeysPressed.Add(Key.Escape);
        // Sends the key by hand in two frames in a row, while a tap on the button would still be
        // ignored.
        scene.Test.World.Frame(1 / 60d, input);
        scene.Test.World.Frame(1 / 60d, input);
        scene.Test.RunSeconds(1);
        Assert.Equal("User canceled", banner.EngagePromise.Error?.Message);
        Assert.False(banner.IsAlive());
    }

    [Fact]
    public void A_banner_shows_its_own_end_date_instead_of_that_of_its_bundle()
    {
        // This banner has a schedule of its own.
        var weekend = BannersPage.CreateBanner(scene.Services, "crystal_weekend");
        weekend.Show();
        scene.Test.RunSeconds(1);
        // Assert.Single also fails if there is more than one such label. A banner that used the
        // bundle's end would show a countdown such as "36:00:00 left" instead.
        Assert.StartsWith("Until", Assert.Single(weekend.Object.GetAllInChildren<Label>(), static label => label.Object.Name == "Left").Text);
    }

    [Theory]
    [InlineData("BattleModeZone0103", true)]    // an alien
    [InlineData("Birthday", false)]             // a crystal, which has an animation of its own
    public void A_banner_shows_the_figure_or_the_animated_object_of_its_prize(string reward, bool isFigure)
    {
        var prize = ShowPrize(new() { RewardsToVisualize = scene.Test.World.Resources.Load<FixedRewardsScriptable>("ScriptableObjects/Rewards/Fixed/" + reward) });
        Assert.Equal(isFigure, prize.Object.GetInChildren<FillableSlotAvatarSkeleton>() != null);
        Assert.Equal(!isFigure, prize.Object.GetInChildren<AnimatorProp>() != null);
    }

    [Fact]
    public void A_randomly_chosen_prize_is_shown_with_its_own_name()
    {
        var rewards = new FixedRewardsScriptable();
        foreach (string crystal in (string[])["common", "rare", "star"]) rewards.FixedLootRewards.Add(new() { lootID = "crystal_" + crystal });
        // Repeated because the choice is random. If the three crystals are equally likely, all
        // eight rounds show the same one only once in 2187 runs.
        for (int i = 0; i < 8; i++)
        {
            var prize = ShowPrize(new() { RewardsToVisualize = rewards, Mode = RewardPlacementMode.RandomReward });
            string name = prize.Object.GetAllInChildren<Label>().First(static label => label.Object.Name == "Name").Text;
            // The first word of the label names the crystal, so "Rare" followed by anything must
            // belong to the object "crystal_rare".
            Assert.Equal("crystal_" + name.Split(' ')[0].ToLowerInvariant(), prize.Object.GetInChildren<AnimatorProp>()!.Object.Name);
            prize.Object.Destroy();
        }
    }

    /// <summary>Shows a banner with the prize.</summary>
    LiveOpsBanner ShowPrize(AnnouncementRewardPlacement placement)
    {
        placement.PlacementId = "main";
        var template = scene.Test.World.Resources.Load<SceneObject>("Templates/Banners/Prize");
        // The list is bound while the copy is being made, so that the banner's components can
        // receive it.
        var prize = scene.Services.Instantiator.CopyWithContext<LiveOpsBanner>(template, parent: null, container =>
            container.Bind<List<AnnouncementRewardPlacement>>().ToInstance([placement]));
        prize.Show();
        scene.Test.RunSeconds(1);
        return prize;
    }

    string GetText(string name) => banner.Object.GetAllInChildren<Label>().First(label => label.Object.Name == name).Text;
}
