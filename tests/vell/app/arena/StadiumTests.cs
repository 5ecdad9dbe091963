/*
 * Tests the stadium, which shows the shots of an arena bout, on a running arena scene. The
 * constructor starts a game and takes the two alien rigs out of the opening view, and CreateBout
 * wraps these rigs for a shot. The tests put something on stage, let the game run with Step or
 * Until, and look at promises, camera or rigs. A shot without a transition is there at once, while
 * one with a transition is first promised and can be cancelled before it appears. xUnit creates
 * the class anew for each test case, so no stage is carried over.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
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
        var view = stadium.CurrentView!.BaseView;
        rigs = [view.LeftTorkContainer.TorkRig!, view.RightTorkContainer.TorkRig!];
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_arena_shot_reports_its_hits_in_order_and_completes()
    {
        foreach (var type in Enum.GetValues<ViewType>())
        {
            var shot = stadium.DisplaySingleShotView(type, CreateBout())!;
            var hits = new List<int>();
            // The callbacks are attached before the first frame, so the list shows the order in
            // which the hits land: a shot with three hits must give 0, 1, 2. A missing, repeated
            // or swapped hit breaks the comparison.
            foreach (var hit in shot.WeightedHits) hit.HitPromise.Done(weightedHit => hits.Add(weightedHit.HitIndex));
            // Waiting for any end, not just a good one, lets a cancelled shot fail at the next
            // line instead of running into the time limit.
            game.Until(() => !shot.IsComplete.IsPending(), seconds: 10);
            Assert.True(shot.IsComplete.IsResolved());
            Assert.Equal(Enumerable.Range(0, shot.WeightedHits.Count), hits);
        }
    }

    [Fact]
    public void A_shot_whose_view_lacks_a_timeline_or_a_sequencer_still_completes()
    {
        // The entrance opens the stadium a frame later. The stadium then copies its views.
        using var otherGame = new TestGame(StadiumTestScene.Entrance.Name);
        // These edits are made to the loaded prefabs and must come before the stadium opens, since
        // copies made earlier would keep their timeline and sequencer.
        LoadView("BurstFinish").Get<TimelineDirector>()!.Asset = null;
        LoadView("StaminaDrain").Get<TimelineSequencer>()!.DestroyNow();
        otherGame.Until(() => otherGame.World.Scenes.Find(TorkStadiumTest.Scene) != null);
        otherGame.Step(2);
        var otherStadium = otherGame.World.Scenes.Find(TorkStadiumTest.Scene)!.Container.Resolve<TorkStadium>();
        var view = otherStadium.CurrentView!.BaseView;
        var bout = new Bout(view.LeftTorkContainer.TorkRig!, view.RightTorkContainer.TorkRig!, Extras: new EmptyActionResponse());
        foreach (var type in (ViewType[])[ViewType.BurstFinish, ViewType.StaminaDrain])
        {
            var shot = otherStadium.DisplaySingleShotView(type, bout)!;
            otherGame.Until(() => shot.IsComplete.IsResolved(), seconds: 5);
        }

        SceneObject LoadView(string name) => otherGame.World.Resources.Load<SceneObject>("Prefabs/Arena/Views/" + name);
    }

    [Fact]
    public void A_new_shot_cancels_the_previous_one_even_if_that_still_waits_for_its_transition()
    {
        var firstShot = stadium.DisplaySingleShotView(ViewType.Attack, CreateBout())!;
        var view = stadium.CurrentView;
        // With a transition, the method returns a promise, which is resolved when the shot appears.
        var waitingShot = stadium.DisplaySingleShotView(ViewType.BurstFinish, CreateBout(), ShotTransitionType.BoutEnd)!;
        // Three frames into the transition nothing has changed yet: the old view stays on stage
        // and both promises are open.
        game.Step(3);
        Assert.Equal(view, stadium.CurrentView);
        Assert.True(firstShot.IsComplete.IsPending());
        Assert.True(waitingShot.IsPending());

        var lastShot = stadium.DisplaySingleShotView("LaunchBoostResolve", CreateBout(), ShotTransitionType.WipeFast)!;
        // The waiting shot is rejected within the call, whereas the first one is looked at only
        // after the last shot has taken its place.
        Assert.Equal("Canceled", waitingShot.Error!.Message);
        game.Until(() => lastShot.IsResolved(), seconds: 2);
        Assert.Equal("Canceled", firstShot.IsComplete.Error!.Message);
        Assert.NotEqual(view, stadium.CurrentView);
        Assert.Null(stadium.DisplaySingleShotView("Unknown", CreateBout()));

        stadium.ClearView();
        Assert.Equal("Canceled", lastShot.Result.IsComplete.Error!.Message);
        Assert.All(rigs, static rig => Assert.Null(rig.Transform.Parent));
    }

    [Theory]
    [InlineData("another shot")]
    [InlineData("an empty stage")]
    [InlineData("a transition")]
    public void A_shot_started_in_the_cancel_callback_of_another_stays_pending_until_it_is_cancelled(string cause)
    {
        // The callback starts this shot while the stadium is still busy in the call that cancelled
        // the other one. The rest of that call must not cancel it, although with "another shot"
        // the call has a shot of its own to show.
        IStadiumOneOffShot? nextShot = null;
        // With a transition, the promise of the shot itself is cancelled. Without one it is
        // already resolved, so Result can be read at once, and the shot's completion is what gets
        // cancelled.
        if (cause == "a transition") Show(ShotTransitionType.BoutEnd)!.Fail(_ => ShowNext());
        else Show(ShotTransitionType.None)!.Result.IsComplete.Fail(_ => ShowNext());
        if (cause == "an empty stage") stadium.ClearView();
        else Show(ShotTransitionType.None);
        Assert.True(nextShot!.IsComplete.IsPending());
        stadium.ClearView();
        Assert.True(nextShot.IsComplete.IsRejected());

        IPromise<IStadiumOneOffShot>? Show(ShotTransitionType transition) => stadium.DisplaySingleShotView(ViewType.Attack, CreateBout(), transition);
        void ShowNext() => nextShot ??= stadium.DisplaySingleShotView("Payback", CreateBout());
    }

    [Fact]
    public void A_reversed_shot_shows_each_alien_on_its_own_side()
    {
        // The bout names the right alien as the left one, and the flag mirrors the shot. The two
        // swaps cancel out, so rigs[0] must still stand on the left.
        stadium.DisplaySingleShotView(ViewType.Attack, new Bout(rigs[1], rigs[0], Extras: new BasicActionResponse<ReverseShotInfo>(new(ShouldReverseShot: true))));
        game.Step(3);
        Assert.True(FeetOf(0) < FeetOf(1));
        // The next shot isn't reversed.
        stadium.DisplaySingleShotView(ViewType.Attack, CreateBout());
        game.Step(3);
        Assert.True(FeetOf(0) < FeetOf(1));

        // The horizontal position of an alien in the picture.
        float FeetOf(int rig) => rigs[rig].GetInChildren<SaucerRider>()!.Feet.X;
    }

    [Fact]
    public void Aliens_shown_right_after_a_transition_shot_are_drawn_in_place_and_without_a_trail()
    {
        // A matching view shows the aliens while the teams match tiles.
        const MatchingViewType type = MatchingViewType.AttackVersusAttack;
        // The matching view is opened from the completion callback, so it follows the transition
        // shot directly. Any leftover of the jump between the two would show in the checks below.
        stadium.DisplayMatchingTransitionView(type, CreateBout())!.IsComplete.Done(() => stadium.DisplayMatchingView(type, CreateBout()));
        game.Until(() => stadium.CurrentView is TorkMatchingView);
        foreach (var rig in rigs)
        {
            var rider = rig.GetInChildren<SaucerRider>()!;
            // Project returns the place in the flat picture of the arena for a position in the ring.
            Assert.InRange(Vector3.Distance(RingProjection.Project(rig.Transform.Position, fromOtherSide: false), rider.Transform.Position), 0, .01f);
            Assert.Equal(0, rider.trail.Color.A);
        }
    }

    [Fact]
    public void A_shot_of_both_aliens_keeps_both_inside_the_screen()
    {
        var camera = game.Resolve<MatchCameraProvider>().CombatCamera;
        stadium.DisplaySingleShotView(ViewType.MutualStaminaFinish, CreateBout());
        for (int frame = 0; frame < 50; frame++)
        {
            game.Step();
            // Dividing by the screen width makes the limits fractions: on a screen 1000 pixels
            // wide, the feet must stay between 150 and 850.
            foreach (var rig in rigs)
                Assert.InRange(camera.WorldToScreen(rig.GetInChildren<SaucerRider>()!.Feet).X / game.World.Screen.Width, .15f, .85f);
        }
    }

    [Theory]
    [InlineData("Attack")]
    [InlineData("AttackLeap")]
    public void The_camera_zooms_in_by_no_more_than_half_a_degree_per_frame_during_an_attack(string name)
    {
        // There are several views of an attack, of which the stadium chooses one at random.
        while (stadium.CurrentView?.BaseView.Object.Name != name) stadium.DisplaySingleShotView(ViewType.Attack, CreateBout());
        // The director is read after the loop, as each try can put a different view on stage.
        var (camera, shot) = (game.Resolve<MatchCameraProvider>().CombatCamera, stadium.CurrentView.BaseView.Get<TimelineDirector>()!);
        game.Step(2);
        // The shot lasts 2.7 seconds.
        while (shot.Time < 2.6)
        {
            float previousFieldOfView = camera.FieldOfView;
            game.Step();
            // Only a narrowing angle is limited: after 40 degrees the next frame may show 39.6 but
            // not 39. The upper bound of 180 lets the camera widen freely.
            Assert.InRange(camera.FieldOfView, previousFieldOfView - .5f, 180);
        }
    }

    [Fact]
    public void The_winner_dances_after_pushing_the_opponent_out_of_the_ring()
    {
        stadium.DisplaySingleShotView(ViewType.RingOutFinish, CreateBout());
        // The left alien wins. At a liveliness of 1, an alien only hovers in its place.
        game.Step(30);
        Assert.Equal(1, rigs[0].Liveliness);
        game.Until(() => rigs[0].Liveliness > 2);
        stadium.ClearView();
        // The dance must not go on into whatever is shown next, so an empty stage brings the alien
        // back to hovering.
        game.Until(() => rigs[0].Liveliness == 1);
    }

    [Fact]
    public void An_alien_model_can_be_created_outside_of_a_match()
    {
        var scene = game.World.Scenes.Find(TorkStadiumTest.Scene)!;
        using var photos = scene.Container.CreateSubContainer(static container => container.Install<TorkPhotoOpsInstaller>());
        var alien = photos.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.First();
        Assert.True(photos.Resolve<TorkAnimationRig.Factory>().Create(alien, combatTork: null).IsActiveAndEnabled);
    }

    [Fact]
    public void An_object_brought_by_a_bout_is_spawned_once_and_removed_with_its_view()
    {
        // By default, the location is for the object with the name "LeftTorkBottom".
        var location = game.World.Scenes.Find(TorkStadiumTest.Scene)!.Container.Instantiator.Create<TorkObjectSpawnLocation>();
        var lantern = new SceneObject("Lantern");
        // A scale other than 1 shows up if it is lost or applied twice on the way.
        lantern.Transform.LocalScale = new(2);
        var bout = CreateBout() with { Extras = new BasicActionResponse<TorkObjectSpawnInfo>(new(new Dictionary<string, SceneObject> { ["LeftTorkBottom"] = lantern })) };
        location.BoutViewActivating(bout);
        location.BoutViewActivating(bout);
        game.Step();
        Assert.Equal(1, location.Transform.ChildCount);
        Assert.Equal(lantern.Transform.LocalScale, location.Transform[0].LocalScale);
        location.BoutViewDeactivated(bout);
        // The children are counted only after a frame, which leaves time for a removal at the end
        // of the frame.
        game.Step();
        Assert.Equal(0, location.Transform.ChildCount);
    }

    Bout CreateBout() => new(rigs[0], rigs[1], Extras: new EmptyActionResponse());

    /// <param name="Extras">Additional values for the shot, which it looks up by their type.</param>
    sealed record Bout(TorkAnimationRig LeftTork, TorkAnimationRig RightTork, IVantrelWrapper Extras) : IBoutViewInfo
    {
        public Vell.Game.Board.ITimeLeftNormalized? TimeInfo => null;
    }
}
