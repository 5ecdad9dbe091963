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
    public void A_refusal_shows_nothing_and_frees_the_totals()
    {
        var answer = new Deferred<GameProfileModificationResponse>();
        var ended = stage.Services.Resolve<MenuRewardSequence.Factory>().Create(null).ShowSequence(answer);
        Assert.True(stage.Services.Resolve<GameHud>().IsCurrencyFrozen(CurrencyType.BasicCurrency));
        answer.Reject(new InvalidOperationException("refused"));
        screen.Step(2);
        Assert.True(ended.IsResolved());
        Assert.False(stage.Services.Resolve<GameHud>().IsCurrencyFrozen(CurrencyType.BasicCurrency));
    }

    [Fact]
    public void A_tier_without_pictures_can_have_some_again()
    {
        var crystal = stage.Services.Resolve<VellScriptableDatabase>().GetLootBase("crystal_common")!;
        var tier = stage.Services.Resolve<TierRewardComp.Factory>().Create(screen.Canvas.Transform, [crystal, crystal, crystal], 2);
        var row = tier.AvatarHolderTemplate.Parent!;
        Assert.Equal(3, Holders());
        tier.Configure([], 3);
        Assert.Equal(0, Holders());
        tier.Configure([crystal, crystal], 4);
        Assert.Equal(2, Holders());

        int Holders()
        {
            screen.Step();
            return Enumerable.Range(0, row.ChildCount).Count(i => row[i].Object.IsActive);
        }
    }
}
