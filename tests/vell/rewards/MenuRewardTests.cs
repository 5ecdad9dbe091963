/*
 * Checks parts of the reward menu on a test screen with the gallery's services. The constructor
 * prepares a RewardStage for each test, and the tests take the objects under test from its
 * services. Frames pass only when a test steps the screen, so results are checked after a step.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Tests.Rewards;

public sealed class MenuRewardTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly RewardStage stage;

    public MenuRewardTests()
    {
        GalleryServices.Install(screen.Test.Scene.Container);
        stage = RewardStage.SetUp(screen.Canvas);
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_refused_reward_shows_nothing_and_unfreezes_the_currency_display()
    {
        var response = new Deferred<GameProfileModificationResponse>();
        // The response is still open here, and the currency display has to be frozen from the
        // start of the wait.
        var sequence = stage.Services.Resolve<MenuRewardSequence.Factory>().Create(parentPanel: null).ShowSequence(response);
        Assert.True(stage.Services.Resolve<GameHud>().IsCurrencyFrozen(CurrencyType.BasicCurrency));
        response.Reject(new InvalidOperationException("refused"));
        screen.Step(2);
        // A refusal ends the sequence as resolved and not as rejected, so code that waits for it
        // can go on.
        Assert.True(sequence.IsResolved());
        Assert.False(stage.Services.Resolve<GameHud>().IsCurrencyFrozen(CurrencyType.BasicCurrency));
    }

    [Fact]
    public void A_reward_tier_can_show_pictures_again_after_it_had_none()
    {
        var crystal = stage.Services.Resolve<VellScriptableDatabase>().GetLootBase("crystal_common")!;
        var tierRow = stage.Services.Resolve<TierRewardComp.Factory>().Create(screen.Canvas.Transform, [crystal, crystal, crystal], tier: 2);
        // The template's parent holds the pictures, so its children can be counted.
        var pictures = tierRow.AvatarHolderTemplate.Parent!;
        Assert.Equal(3, CountVisiblePictures());
        tierRow.Configure([], tier: 3);
        Assert.Equal(0, CountVisiblePictures());
        tierRow.Configure([crystal, crystal], tier: 4);
        Assert.Equal(2, CountVisiblePictures());

        int CountVisiblePictures()
        {
            screen.Step();
            // Counts only active children, because hidden ones can remain under the parent, as the
            // template or for later use.
            return Enumerable.Range(0, pictures.ChildCount).Count(i => pictures[i].Object.IsActive);
        }
    }
}
