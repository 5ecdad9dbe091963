using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;
using Vell.Game.BattleUi;
using Vell.Arena;

namespace Vell.Tests.App;

public class StadiumTests : IDisposable
{
    readonly TestGame game = new(TorkStadiumTest.Scene);
    readonly TorkStadium stadium;
    readonly TorkAnimationRig[] rigs;

    public StadiumTests()
    {
        game.Step(2);
        stadium = game.Resolve<TorkStadium>();
        var both = stadium.CurrentView!.BaseView;
        rigs = [both.LeftTorkContainer.TorkRig!, both.RightTorkContainer.TorkRig!];
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_shot_tells_its_hits_in_order_and_ends()
    {
        foreach (var type in Enum.GetValues<ViewType>())
        {
            var shot = stadium.DisplaySingleShotView(type, Bout())!;
            var hits = new List<int>();
            foreach (var hit in shot.WeightedHits) hit.HitPromise.Done(begun => hits.Add(begun.HitIndex));
            game.Until(() => !shot.IsComplete.IsPending(), seconds: 10);
            Assert.True(shot.IsComplete.IsResolved());
            Assert.Equal(Enumerable.Range(0, shot.WeightedHits.Count), hits);
        }
    }

    [Fact]
    public void A_view_without_a_timeline_or_a_sequencer_holds_nobody_up()
    {
        using var other = new TestGame(TorkStadiumTest.Scene, startsAtOnce: false);
        View("Attack").Get<TimelineDirector>()!.Asset = null;
        View("StaminaDrain").Get<TimelineSequencer>()!.DestroyNow();
        other.Until(() => other.World.Scenes.Active?.Name == TorkStadiumTest.Scene);
        other.Step(2);
        var place = other.Resolve<TorkStadium>();
        var both = place.CurrentView!.BaseView;
        var bout = new Info(both.LeftTorkContainer.TorkRig!, both.RightTorkContainer.TorkRig!, new EmptyActionResponse());
        foreach (var type in (ViewType[])[ViewType.Attack, ViewType.StaminaDrain])
        {
            var shot = place.DisplaySingleShotView(type, bout)!;
            other.Until(() => shot.IsComplete.IsResolved(), seconds: 5);
        }

        SceneObject View(string name) => other.World.Resources.Load<SceneObject>("Prefabs/Arena/Views/" + name);
    }

    [Fact]
    public void A_newer_shot_cancels_the_one_before_also_while_that_waits_for_its_transition()
    {
        var first = stadium.DisplaySingleShotView(ViewType.Attack, Bout())!;
        var view = stadium.CurrentView;
        var waiting = stadium.DisplaySingleShotView(ViewType.BurstFinish, Bout(), ShotTransitionType.BoutEnd)!;
        game.Step(3);
        Assert.Equal((view, true, true), (stadium.CurrentView, first.IsComplete.IsPending(), waiting.IsPending()));

        var last = stadium.DisplaySingleShotView("LaunchBoostResolve", Bout(), ShotTransitionType.WipeFast)!;
        Assert.Equal("Canceled", waiting.Error!.Message);
        game.Until(() => last.IsResolved(), seconds: 2);
        Assert.Equal("Canceled", first.IsComplete.Error!.Message);
        Assert.NotEqual(view, stadium.CurrentView);
        Assert.Null(stadium.DisplaySingleShotView("Unknown", Bout()));

        stadium.ClearView();
        Assert.Equal("Canceled", last.Result.IsComplete.Error!.Message);
        Assert.All(rigs, static rig => Assert.Null(rig.Transform.Parent));
    }

    [Theory]
    [InlineData("another shot")]
    [InlineData("an empty stage")]
    [InlineData("a transition")]
    public void Who_shows_a_shot_as_soon_as_the_last_one_is_cancelled_hears_of_its_end(string what)
    {
        IStadiumOneOffShot? next = null;
        if (what == "a transition") Show(ShotTransitionType.BoutEnd)!.Fail(_ => Follow());
        else Show(ShotTransitionType.None)!.Result.IsComplete.Fail(_ => Follow());
        if (what == "an empty stage") stadium.ClearView();
        else Show(ShotTransitionType.None);
        Assert.True(next!.IsComplete.IsPending());
        stadium.ClearView();
        Assert.True(next.IsComplete.IsRejected());

        IPromise<IStadiumOneOffShot>? Show(ShotTransitionType transition) => stadium.DisplaySingleShotView(ViewType.Attack, Bout(), transition);
        void Follow() => next ??= stadium.DisplaySingleShotView("Payback", Bout());
    }

    [Fact]
    public void A_reversed_shot_shows_each_alien_on_its_own_side()
    {
        stadium.DisplaySingleShotView(ViewType.Attack, new Info(rigs[1], rigs[0], new BasicActionResponse<ReverseShotInfo>(new(true))));
        game.Step(3);
        Assert.True(FeetOf(0) < FeetOf(1));
        stadium.DisplaySingleShotView(ViewType.Attack, Bout());
        game.Step(3);
        Assert.True(FeetOf(0) < FeetOf(1));

        float FeetOf(int rig) => rigs[rig].GetInChildren<SaucerRider>()!.Feet.X;
    }

    [Fact]
    public void Who_follows_a_shot_at_once_is_drawn_in_his_place_and_has_left_no_trail()
    {
        const MatchingViewType type = MatchingViewType.AttackVersusAttack;
        stadium.DisplayMatchingTransitionView(type, Bout())!.IsComplete.Done(() => stadium.DisplayMatchingView(type, Bout()));
        game.Until(() => stadium.CurrentView is TorkMatchingView);
        foreach (var rig in rigs)
        {
            var rider = rig.GetInChildren<SaucerRider>()!;
            Assert.InRange(Vector3.Distance(BowlProjection.PlaceOf(rig.Transform.Position, fromOtherSide: false), rider.Transform.Position), 0, .01f);
            Assert.Equal(0, rider.trail.Color.A);
        }
    }

    [Fact]
    public void A_shot_of_both_aliens_cuts_nobody_off()
    {
        var camera = game.Resolve<MatchCameraProvider>().CombatCamera;
        stadium.DisplaySingleShotView(ViewType.MutualStaminaFinish, Bout());
        for (int frame = 0; frame < 50; frame++)
        {
            game.Step();
            foreach (var rig in rigs)
                Assert.InRange(camera.WorldToScreen(rig.GetInChildren<SaucerRider>()!.Feet).X / game.World.Screen.Width, .15f, .85f);
        }
    }

    [Theory]
    [InlineData("Attack")]
    [InlineData("AttackLeap")]
    public void The_camera_does_not_rush_to_each_blow(string name)
    {
        while (stadium.CurrentView?.BaseView.Object.Name != name) stadium.DisplaySingleShotView(ViewType.Attack, Bout());
        var (camera, shot) = (game.Resolve<MatchCameraProvider>().CombatCamera, stadium.CurrentView.BaseView.Get<TimelineDirector>()!);
        game.Step(2);
        while (shot.Time < 2.6)
        {
            float before = camera.FieldOfView;
            game.Step();
            Assert.InRange(camera.FieldOfView, before - .5f, 180);
        }
    }

    [Fact]
    public void Who_pushed_the_other_out_of_the_ring_dances()
    {
        stadium.DisplaySingleShotView(ViewType.RingOutFinish, Bout());
        game.Step(30);
        Assert.Equal(1, rigs[0].Liveliness);
        game.Until(() => rigs[0].Liveliness > 2);
        stadium.ClearView();
        game.Until(() => rigs[0].Liveliness == 1);
    }

    [Fact]
    public void Models_can_be_shown_where_nobody_fights()
    {
        var scene = game.World.Scenes.Find(TorkStadiumTest.Scene)!;
        using var photos = scene.Container.CreateSubContainer(static container => container.Install<TorkPhotoOpsInstaller>());
        var alien = photos.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.First();
        Assert.True(photos.Resolve<TorkAnimationRig.Factory>().Create(alien, null).IsActiveAndEnabled);
    }

    [Fact]
    public void What_a_bout_brings_stands_in_its_place_while_the_view_shows_it()
    {
        var place = game.World.Scenes.Find(TorkStadiumTest.Scene)!.Container.Instantiator.Create<TorkObjectSpawnLocation>();
        var lantern = new SceneObject("Lantern");
        lantern.Transform.LocalScale = new(2);
        var bout = Bout() with { Extras = new BasicActionResponse<TorkObjectSpawnInfo>(new(new Dictionary<string, SceneObject> { ["LeftTorkBottom"] = lantern })) };
        place.BoutViewActivating(bout);
        place.BoutViewActivating(bout);
        game.Step();
        Assert.Equal((1, new Vector3(2)), (place.Transform.ChildCount, place.Transform[0].LocalScale));
        place.BoutViewDeactivated(bout);
        game.Step();
        Assert.Equal(0, place.Transform.ChildCount);
    }

    Info Bout() => new(rigs[0], rigs[1], new EmptyActionResponse());

    sealed record Info(TorkAnimationRig LeftTork, TorkAnimationRig RightTork, IVantrelWrapper Extras) : IBoutViewInfo
    {
        public Vell.Game.Board.ITimeLeftNormalized? TimeInfo => null;
    }
}
