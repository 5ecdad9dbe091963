/*
 * Tests skeleton playback on a small rig written as JSON, and on the data of the fighters. xUnit
 * creates the class anew for each test, so each starts with a fresh skeleton and an empty log. The
 * handlers from the constructor log the name of each event, and "NAME ends" for each completion.
 * Most tests move time by hand through Update, then compare the log, the current entry or the
 * bounds.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests;

public class SkeletonTests
{
    /// <summary>
    /// A figure in a drawing whose y axis points down. Boxes are [x, y, width, height], and "origin" is the point that stands on the ground:
    /// the (0, 0) of <see cref="Skeleton.Bounds"/>, in which y points up.
    /// </summary>
    const string Rig = """
        {
          "size": [100, 100], "origin": [50, 90],
          "boxes": {"body": [40, 50, 20, 40], "arm": [60, 50, 30, 10], "hat": [40, 40, 20, 10]},
          "bones": [{"name": "body", "parent": null, "x": 50, "y": 90, "rotation": 0}, {"name": "arm", "parent": "body", "x": 10, "y": -35, "rotation": 0}],
          "slots": [{"name": "body", "bone": "body", "attachment": "body"}, {"name": "arm", "bone": "arm", "attachment": "arm"},
            {"name": "hat", "bone": "body", "attachment": ""}]
        }
        """;

    /// <summary>
    /// Animations that several rigs share. Their tracks for bones that a rig doesn't have, such as "tail" here, are ignored. "shot_in" and
    /// "shot_out" are the parts of "shot" before and after its event "fire".
    /// </summary>
    const string Animations = """
        {
          "idle": {"duration": 1, "loop": true, "bones": {"tail": {"rotate": [[0, 5]]}}},
          "shot": {"duration": 1, "events": [[0.25, "charge"], [0.5, "fire"]], "bones": {"arm": {"rotate": [[0, 0], [0.5, -90], [1, 0]]}}},
          "shot_in": {"of": "shot", "to": "fire", "next": "shot_out"},
          "shot_out": {"of": "shot", "from": "fire", "next": "idle"},
          "bow": {"duration": 0.5, "bones": {"body": {"rotate": [], "scale": [[0, 1, 1], [0.5, 1, 0.5]]}}, "slots": {"arm": [[0, "default"], [0.4, ""]]}}
        }
        """;

    readonly Skeleton skeleton = CreateSkeleton();
    readonly List<string> log = [];

    public SkeletonTests()
    {
        skeleton.MarkerReached += name => log.Add(name);
        skeleton.Completed += name => log.Add(name + " ends");
    }

    static Skeleton CreateSkeleton()
    {
        var texture = new PixelTexture("figure", 64, 64);
        // The body measures 20 by 40 units and every other part 30 by 10. The texture area is the
        // same for all, because these tests measure the figure and don't look at its pixels.
        return new(SkeletonReader.Read("figure", Rig, Animations, name =>
            new(name, texture, source: new(0, 0, 20, 10), size: name == "body" ? new(20, 40) : new(30, 10), pivot: new(.5f, .5f))));
    }

    [Fact]
    public void One_long_frame_raises_all_events_in_order_and_continues_with_the_queued_animation()
    {
        skeleton.Play("shot");
        var next = skeleton.Queue("idle");

        skeleton.Update(1.25f);

        Assert.Equal(["charge", "fire", "shot ends"], log);
        Assert.Equal("idle", skeleton.CurrentName);
        // The shot uses 1 of the 1.25 seconds, and the rest carries over into the queued
        // animation.
        Assert.Equal(.25f, next.Time, 3);
        Assert.False(next.IsComplete);
    }

    [Fact]
    public void A_looping_animation_is_complete_after_its_first_pass_and_reports_every_pass()
    {
        // At this speed, a pass takes half a second.
        skeleton.TimeScale = 2;
        var idle = skeleton.Play("idle");
        // Plays .45 × 2 = .9 seconds, just short of the end at 1.
        skeleton.Update(.45f);
        Assert.False(idle.IsComplete);

        // Reaches 1.1 and so passes the first end.
        skeleton.Update(.1f);
        Assert.True(skeleton.Current!.IsComplete);
        // Reaches 2.1 and passes the second end, which gives the second entry in the log.
        skeleton.Update(.5f);

        Assert.Equal(["idle ends", "idle ends"], log);
    }

    /// <summary>
    /// The cases are an animation without length, a cut that runs from .5 back to .2, an unknown
    /// easing, and keys out of order. The whole message is compared, so new wording in the reader
    /// needs a change here. The parts don't matter, and each name gets the same blank one.
    /// </summary>
    [Theory]
    [InlineData("""{"duration": 0, "next": "still", "bones": {}}""", "must end after its start")]
    [InlineData("""{"duration": 1, "events": [[0.2, "up"], [0.5, "down"]], "from": "down", "to": "up", "bones": {}}""", "must end after its start")]
    [InlineData("""{"duration": 1, "bones": {"arm": {"rotate": [[0, 5, "soft"]]}}}""", "arm: rotate: [0, 5, \"soft\"] must be [time, value, easing]. The easings are linear, sine, in, out, inout, back")]
    [InlineData("""{"duration": 1, "bones": {"arm": {"rotate": [[0.5, 5], [0.2, 1]]}}}""", "arm: rotate: [0.2, 1] must not be earlier than the key before it")]
    public void An_invalid_animation_throws_an_error_that_names_the_rig_and_the_reason(string animation, string reason) => Assert.Equal($"Can't read the rig 'figure': animations.json: still: {reason}",
        Assert.Throws<InvalidDataException>(() => SkeletonReader.Read("figure", Rig, $"{{\"still\": {animation}}}", static _ => new("part", PixelTexture.White, default, default, default))).Message);

    [Theory]
    [InlineData("no such animation")]
    [InlineData("")]
    public void An_unknown_animation_completes_instead_of_hanging(string name)
    {
        // The entry is complete at once, but the event has to wait for the next update. Code that
        // waits for either can therefore go on.
        Assert.True(skeleton.Play(name, loop: true).IsComplete);
        Assert.Empty(log);

        // The first update reports the end. The second must stay silent, although a loop was
        // requested.
        skeleton.Update(.1f);
        skeleton.Update(.1f);

        Assert.Equal([name + " ends"], log);
        Assert.Equal(name, skeleton.CurrentName);
    }

    [Fact]
    public void Part_of_an_animation_continues_with_the_next_part_and_raises_each_event_once()
    {
        // Upper and lower case don't matter; the event passes the name as it was requested.
        skeleton.Play("SHOT_IN");

        // Both parts together last one second.
        for (int i = 0; i < 20; i++) skeleton.Update(.06f);

        // Twenty steps of .06 make 1.2 seconds: the first part ends at .5, the second at 1, and
        // idle follows. "fire" lies exactly on the cut, where both parts could raise it, but it
        // must appear once. The second name is in lower case because it comes from "next" in the
        // data.
        Assert.Equal(["charge", "fire", "SHOT_IN ends", "shot_out ends"], log);
        Assert.Equal("idle", skeleton.CurrentName);
    }

    [Fact]
    public void An_event_handler_may_start_another_animation_immediately()
    {
        var shot = skeleton.Play("shot");
        skeleton.Queue("idle");
        skeleton.MarkerReached += _ => skeleton.Play("bow");

        // Five seconds would reach far beyond the shot, but the handler replaces it at "charge".
        // The rest of the frame is not passed on, so the bow stands at 0, and neither "fire" nor
        // the end of the shot is logged.
        skeleton.Update(5);

        Assert.Equal(["charge"], log);
        Assert.Equal(("bow", 0), (skeleton.CurrentName, skeleton.Current!.Time));
        // The replaced entry counts as complete, so nobody waits for it forever.
        Assert.True(shot.IsComplete);
    }

    [Fact]
    public void A_worn_attachment_stays_on_and_moves_with_the_figure()
    {
        // The slot of the hat is empty in the rig, so the hat shows only once it is worn.
        skeleton.Wear("hat");
        skeleton.Play("bow");
        // The hat begins at 40 in the drawing and the ground is at 90, so the top is 90 - 40 = 50.
        // Without the hat it would be 40.
        Assert.Equal(50, skeleton.Bounds.Top, 2);
        // At its end, the bow halves the figure's height.
        skeleton.Update(.5f);
        // The hat hangs on the body bone, whose height scale ends at .5, so 50 becomes 25.
        Assert.Equal(25, skeleton.Bounds.Top, 2);
    }

    [Fact]
    public void The_bounds_follow_the_pose_and_the_direction_in_which_the_figure_faces()
    {
        // The body covers x from -10 to 10 and y from 0 to 40. The arm reaches from 10 to 40 at
        // the height of 30 to 40, which widens the box to 50.
        Assert.Equal(new(-10, 0, 50, 40), skeleton.Bounds);

        // The arm points up in the middle of the shot.
        skeleton.Play("shot").Time = .5f;
        // An update of 0 applies the time set above without moving on.
        skeleton.Update(0);
        // The arm turns around its bone at (10, 35). Pointing up, it covers x from 5 to 15 and
        // reaches 35 + 30 = 65.
        AssertNear(new(-10, 0, 25, 65), skeleton.Bounds);
        skeleton.FacesLeft = true;
        // Facing left mirrors the box around x = 0: -10 to 15 becomes -15 to 10.
        AssertNear(new(-15, 0, 25, 65), skeleton.Bounds);

        // The bow ends without the arm and with half of the body's height.
        skeleton.Play("bow");
        // Runs past the end of the bow at .5 seconds, and past the blend from the shot.
        skeleton.Update(1);
        // The slot of the arm is emptied at .4 seconds, so only the body is left, with 20 of its
        // 40 units. It is symmetrical, so the figure still facing left makes no difference.
        AssertNear(new(-10, 0, 20, 20), skeleton.Bounds);

        // Compares the corners by distance, because rotating the arm leaves small rounding errors.
        static void AssertNear(Rect expected, Rect actual)
        {
            Assert.Equal(0, (expected.Min - actual.Min).Length(), 3);
            Assert.Equal(0, (expected.Max - actual.Max).Length(), 3);
        }
    }

    [Fact]
    public void A_new_animation_blends_in_from_the_current_pose()
    {
        // Idle moves only a tail, which this rig lacks, so it shows the figure at rest: body and
        // arm both end at 40.
        const float IdleTop = 40;
        // The raised arm in the middle of the shot makes the figure higher.
        skeleton.Play("shot").Time = .5f;
        skeleton.Update(0);
        float shotTop = skeleton.Bounds.Top;

        // The blend takes 0.1 seconds.
        skeleton.Play("idle");
        // No time has passed, so the pose is still that of the shot, with its top at 65.
        Assert.Equal(shotTop, skeleton.Bounds.Top, 2);
        skeleton.Update(.05f);
        // Halfway through the blend, the top must have left one pose without having reached the
        // other. The margin of 1 rules out both ends and leaves the curve of the blend open.
        Assert.InRange(skeleton.Bounds.Top, IdleTop + 1, shotTop - 1);
        // Goes .05 seconds past the end of the blend.
        skeleton.Update(.1f);
        Assert.Equal(IdleTop, skeleton.Bounds.Top, 2);
    }

    [Fact]
    public void Playing_and_drawing_a_skeleton_allocate_no_memory()
    {
        var list = new DrawList();
        skeleton.Play("idle");
        // One frame runs before the measurement, so that memory taken only on first use doesn't
        // count.
        PlayAndDrawFrame();
        Assert.Equal(0, Memory.AllocatedBy(() =>
        {
            for (int i = 0; i < 100; i++) PlayAndDrawFrame();
        }));

        void PlayAndDrawFrame()
        {
            list.Clear();
            // With the first frame, 101 steps of .009 make .909 seconds, less than one pass of
            // idle. A longer run would reach its end, and the Completed handler of this class
            // would allocate a string.
            skeleton.Update(.009f);
            skeleton.Draw(list, Matrix.Identity, Color.White, Material.Default);
            _ = skeleton.Bounds;
        }
    }

    [Fact]
    public void Every_fighter_plays_every_animation()
    {
        var sprites = SpriteLibrary.Default;
        string[] expected = ["idle", "run", "run_back", "attack", "attack_in", "attack_out", "ranged", "ranged_in", "ranged_out", "buff", "hit", "win", "lose", "intro"];
        // Every fighter has a sprite "fighters/NAME/portrait".
        var names = sprites.All.Where(s => s.Name.EndsWith("/portrait")).Select(s => s.Name[..^"/portrait".Length]).ToList();

        // Without this check, an empty library would pass the test, as the loop would have nothing
        // to do.
        Assert.NotEmpty(names);
        foreach (string name in names)
        {
            var fighter = new Skeleton(SkeletonData.Read(sprites, name)!);
            Assert.All(expected, animation => Assert.True(fighter.Data.Has(animation), $"{name} {animation}"));
            foreach (string animation in expected)
            {
                var entry = fighter.Play(animation);
                // Takes one pose from the middle of each animation; the update of 0 then applies
                // it.
                entry.Time = entry.Duration / 2;
                fighter.Update(0);
                // A misplaced part would make the figure far too large.
                Assert.True(fighter.Bounds is { Width: > 50 and < 1200, Height: > 50 and < 1200 }, $"{name} {animation} {fighter.Bounds}");
            }
        }
    }

    [Fact]
    public void A_skeleton_in_the_world_follows_the_time_scale_and_can_be_flipped()
    {
        using var test = new TestWorld();
        var fighter = test.Add<SkeletonAnimation>(prepare: f => f.Data = test.World.Resources.Load<SkeletonData>("fighters/quillix"));
        // The x of 3 is the axis of the flip below, and the y of 1 is the ground on which the
        // figure stands.
        fighter.Transform.LocalPosition = new(3, 1, 0);

        test.World.Time.Scale = .5f;
        test.RunSeconds(1);

        // One second at half speed plays half a second of idle, which the component has started by
        // itself.
        Assert.Equal(("idle", .5f), (fighter.Playback.CurrentName, MathF.Round(fighter.Playback.Current!.Time, 2)));
        var (min, max) = fighter.Bounds;
        Assert.InRange(min.Y, .9f, 1.1f);
        fighter.FlipX = true;
        float distanceToRightEdge = max.X - 3;
        // The flip mirrors the figure around x = 3. A right edge at 4.2, for example, would put
        // the new left edge at 1.8.
        Assert.Equal(3 - distanceToRightEdge, fighter.Bounds.Min.X, 3);
    }
}
