using System.Collections;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Objects;

public sealed class LifeCycleTests : IDisposable
{
    readonly TestWorld test = new();
    readonly List<string> calls = [];

    public void Dispose() => test.Dispose();

    [Fact]
    public void Component_callbacks_run_in_order_and_Start_waits_for_the_next_frame()
    {
        var spy = test.Add<Spy>(prepare: s => s.Calls = calls);
        Assert.Equal(["created", "activated"], calls);

        test.Step(seconds: .02);
        Assert.Equal(["created", "activated", "start", "fixed", "frame", "late"], calls.Distinct());

        calls.Clear();
        spy.Object.SetActive(false);
        spy.Object.SetActive(true);
        test.Step(seconds: .001);
        spy.Destroy();
        test.Step();
        Assert.Equal(["deactivated", "activated", "frame", "late", "deactivated", "destroyed"], calls);
    }

    [Fact]
    public void A_destroyed_object_is_no_longer_found_but_is_removed_only_at_the_end_of_the_frame()
    {
        var parent = test.Scene.Create("Parent");
        var spy = parent.CreateChild("Child").Add<Spy>(s => s.Calls = calls);
        test.Step();
        calls.Clear();

        parent.Destroy();
        parent.Destroy();
        Assert.False(spy.IsAlive());
        Assert.Null(parent.GetInChildren<Spy>(includeInactive: true));
        Assert.Empty(calls);
        Assert.Contains(parent, test.Scene.Roots);

        test.Step();
        Assert.Equal(["deactivated", "destroyed"], calls);
        Assert.DoesNotContain(parent, test.Scene.Roots);
    }

    [Fact]
    public void Components_of_an_inactive_object_get_no_callbacks_before_its_first_activation()
    {
        var holder = test.Scene.Create("Holder");
        holder.SetActive(false);
        holder.CreateChild("Child").Add<Spy>(s => s.Calls = calls);
        test.Step();
        Assert.Empty(calls);

        holder.SetActive(true);
        Assert.Equal(["created", "activated"], calls);
    }

    [Fact]
    public void A_child_that_leaves_or_joins_a_destroyed_parent_is_destroyed_with_it()
    {
        var parent = test.Scene.Create("Parent");
        var leaver = parent.CreateChild("Leaver").Add<Spy>(s => s.Calls = calls);
        parent.Destroy();
        leaver.Transform.SetParent(null);
        var joiner = parent.CreateChild("Joiner").Add<Spy>(s => s.Calls = []);

        test.Step();
        Assert.Equal(["created", "activated", "deactivated", "destroyed"], calls);
        Assert.Equal("destroyed", joiner.Calls[^1]);
        Assert.False(joiner.Object.IsAlive());
        Assert.Empty(test.Scene.Roots);
    }

    [Fact]
    public void All_destroyed_objects_are_removed_even_if_a_callback_destroys_one_of_them_again()
    {
        var first = test.Scene.Create("First");
        first.Destroy();
        test.Add<Spy>("Second", s => (s.Calls, s.OnDestroyed) = (calls, first.DestroyNow)).Object.Destroy();
        test.Scene.Create("Third").Destroy();
        test.Step();
        Assert.Empty(test.Scene.Roots);
    }

    [Fact]
    public void A_UI_rectangle_keeps_its_place_on_the_screen_when_its_parent_changes()
    {
        var parents = new[] { 300f, 900f }.Select(size =>
        {
            var rect = test.Scene.Create("Parent").GetOrCreateRect();
            rect.SizeDelta = new(size);
            return rect;
        }).ToArray();
        var child = (UIRect)parents[0].Object.CreateChild("Child", isRect: true).Transform;
        child.AnchorMin = child.AnchorMax = Vector2.Zero;
        var position = child.Position;
        child.SetParent(parents[1]);
        Assert.Equal(position, child.Position);
        Assert.Equal(new(300), child.AnchoredPosition);
    }

    [Fact]
    public void A_component_created_for_an_unloaded_scene_gets_no_callbacks()
    {
        var unloadedScene = test.World.Scenes.CreateEmpty("Gone");
        test.World.Scenes.Unload(unloadedScene);
        unloadedScene.Container.Instantiator.Create<Spy>().Calls = calls;
        test.Step();
        Assert.Empty(calls);
    }

    [Fact]
    public void An_exception_in_one_callback_does_not_stop_the_others()
    {
        test.ExpectsErrors = true;
        test.Add<Camera>();
        var broken = test.Scene.Create("Broken");
        broken.GetOrCreateRect();
        var thrower = broken.Add<Thrower>();
        thrower.StartRoutine(thrower.Steps());
        test.World.Layouts.MarkChanged(broken);
        test.Add<Spy>(prepare: s => s.Calls = calls);
        test.Add<SpriteRenderer>(prepare: r => r.Sprite = new("White", PixelTexture.White, new(0, 0, 1, 1), new(1), new(.5f)));
        var frame = new RenderFrame();
        test.World.Frame(.02, renderFrame: frame);

        Assert.Equal(["routine", "frame", "place", "draw"], test.Entries.Select(entry => entry.Error!.Message));
        Assert.Equal(["created", "activated", "start", "fixed", "frame", "late"], calls);
        Assert.Equal(6, frame[0].List.IndexCount);
    }

    [Theory]
    [InlineData("frame")]
    [InlineData("late")]
    public void A_component_is_neither_updated_nor_drawn_before_its_Start(string phase)
    {
        test.Add<Camera>();
        int frames = 0;
        var creator = test.Add<Spy>(prepare: s => s.Calls = calls);
        creator.OnFrame = () => frames++;
        (phase == "frame" ? ref creator.OnFrame : ref creator.OnLate) += () =>
        {
            if (test.World.Time.FrameCount > 1) return;
            test.Add<Early>().Calls = calls;
            test.Add<Punctual>().Calls = calls;
        };
        calls.Clear();
        test.World.Frame(.001, renderFrame: new());
        Assert.Equal(1, frames);
        Assert.Equal("punctual start", calls.First(call => call.StartsWith("punctual")));
        Assert.Contains("punctual drawn", calls);
        Assert.DoesNotContain("early", calls);
        test.Step();
        Assert.Contains("early", calls);
    }

    [Fact]
    public void Objects_can_be_destroyed_and_created_during_a_frame_callback()
    {
        Spy? newcomer = null;
        var victim = test.Add<Spy>(prepare: s => s.Calls = calls);
        victim.OnFrame = () =>
        {
            victim.Object.DestroyNow();
            newcomer = test.Add<Spy>(prepare: s => s.Calls = []);
        };
        test.Step();
        Assert.Equal(["start", "late"], newcomer!.Calls.Where(call => call is "start" or "frame" or "late"));
        Assert.DoesNotContain("late", calls);
    }

    [Fact]
    public void At_time_scale_0_frame_callbacks_run_but_fixed_steps_do_not()
    {
        test.Add<Spy>(prepare: s => s.Calls = calls);
        test.World.Time.Scale = test.World.Time.FixedDelta = 0;
        test.Step(10);
        Assert.Contains("frame", calls);
        Assert.DoesNotContain("fixed", calls);
        Assert.Equal(0, test.World.Time.Now);
    }

    [Fact]
    public void Switching_to_slow_motion_causes_no_burst_of_short_fixed_steps()
    {
        test.Add<Spy>(prepare: s => s.Calls = calls);
        test.World.Time.FixedDelta = .02f;
        test.Step(seconds: .019);
        (test.World.Time.Scale, test.World.Time.FixedDelta) = (.01f, .0002f);
        test.Step(10, .02);
        Assert.InRange(calls.Count(call => call == "fixed"), 10, 11);
    }

    [Theory]
    [InlineData(60, 60)]
    [InlineData(60, 20)]
    [InlineData(30, 60)]
    public void Fixed_steps_keep_pace_with_game_time(int stepsPerSecond, int frameRate)
    {
        test.Add<Spy>(prepare: s => s.Calls = calls);
        test.World.Time.FixedDelta = 1f / stepsPerSecond;
        test.RunSeconds(10, 1d / frameRate);
        Assert.InRange(calls.Count(call => call == "fixed"), 10 * stepsPerSecond - 1, 10 * stepsPerSecond);
    }

    [Fact]
    public void An_object_keeps_its_world_position_when_it_gets_a_rotated_and_scaled_parent()
    {
        var parent = test.Scene.Create("Parent");
        parent.Transform.LocalPosition = new(3, 4, 0);
        parent.Transform.LocalScale = new(2, -2, 0);
        parent.Transform.LocalEulerAngles = new(0, 0, 90);
        var child = test.Scene.Create("Child").Transform;
        child.LocalPosition = new(5, 6, 0);

        child.SetParent(parent.Transform);

        Assert.Equal(5, child.Position.X, 4);
        Assert.Equal(6, child.Position.Y, 4);
        Assert.Equal(new Vector3(3, 4, 0), parent.Transform.ToWorld(Vector3.Zero));
    }

    [Fact]
    public void Coroutines_start_immediately_and_resume_in_the_frame_in_which_their_wait_ends()
    {
        var owner = test.Add<Spy>(prepare: s => s.Calls = []);
        var inner = owner.StartRoutine(Inner());
        var outer = owner.StartRoutine(Outer(inner));
        Assert.Equal(["inner", "outer"], calls);

        test.Step(2);
        Assert.Equal(["inner", "outer", "inner ends", "outer goes on", "nested", "outer ends"], calls);
        Assert.True(outer.IsDone);

        IEnumerator Inner()
        {
            calls.Add("inner");
            yield return new WaitUntil(() => true);
            yield return null;
            yield return null;
            calls.Add("inner ends");
        }

        IEnumerator Outer(Routine other)
        {
            calls.Add("outer");
            yield return other;
            calls.Add("outer goes on");
            yield return Nested();
            calls.Add("outer ends");
        }

        IEnumerator Nested()
        {
            calls.Add("nested");
            yield break;
        }
    }

    [Fact]
    public void A_coroutine_started_in_a_frame_callback_resumes_in_the_next_frame()
    {
        Routine? routine = null;
        var owner = test.Add<Spy>(prepare: s => s.Calls = []);
        owner.OnFrame = () => routine ??= owner.StartRoutine(OneFrame());
        test.Step();
        Assert.False(routine!.IsDone);
        test.Step();
        Assert.True(routine.IsDone);

        static IEnumerator OneFrame()
        {
            yield return null;
        }
    }

    [Fact]
    public void A_coroutine_handle_passed_by_reference_is_stored_before_the_first_step()
    {
        Routine? running = null;
        test.Add<Spy>(prepare: s => s.Calls = []).StartRoutine(ref running, Finish());
        Assert.Null(running);

        IEnumerator Finish()
        {
            running = null;
            yield break;
        }
    }

    [Fact]
    public void A_coroutine_takes_no_further_step_once_its_owner_is_destroyed()
    {
        var owner = test.Add<Spy>(prepare: s => s.Calls = []);
        owner.StartRoutine(Outer(test.Add<Spy>(prepare: s => s.Calls = []).StartRoutine(Inner())));
        test.Step(3);
        Assert.Equal(["inner ends"], calls);

        IEnumerator Inner()
        {
            yield return null;
            owner.Object.Destroy();
            calls.Add("inner ends");
        }

        IEnumerator Outer(Routine inner)
        {
            yield return inner;
            calls.Add("outer goes on");
        }
    }

    [Fact]
    public void Deactivating_an_object_stops_its_coroutines_for_good()
    {
        var owner = test.Add<Spy>(prepare: s => s.Calls = []);
        var routine = owner.StartRoutine(Count());
        owner.Enabled = false;
        test.Step();
        Assert.Equal(2, calls.Count);

        owner.Object.SetActive(false);
        owner.Object.SetActive(true);
        test.Step(3);
        Assert.Equal(2, calls.Count);
        Assert.True(routine.IsStopped);

        IEnumerator Count()
        {
            while (true)
            {
                calls.Add("step");
                yield return null;
            }
        }
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("destroy")]
    [InlineData("unload")]
    public void A_stopped_coroutine_runs_all_its_finally_blocks_even_if_one_throws(string action)
    {
        test.ExpectsErrors = true;
        var scene = test.World.Scenes.CreateEmpty("Other");
        var routine = scene.Create("Owner").Add<Spy>(s => s.Calls = []).StartRoutine(Outer());
        scene.Create("Neighbour").Add<Spy>(s => s.Calls = calls);
        calls.Clear();

        if (action == "stop") routine.Stop();
        else if (action == "destroy") routine.Owner.Object.Destroy();
        else test.World.Scenes.Unload(scene);
        test.World.Frame(.001);

        Assert.Equal("inner", Assert.Single(test.Entries).Error!.Message);
        Assert.Contains("outer left", calls);
        Assert.Contains(action == "unload" ? "destroyed" : "late", calls);

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                calls.Add("outer left");
            }
        }

        static IEnumerator Inner()
        {
            try
            {
                yield return null;
            }
            finally
            {
                throw new("inner");
            }
        }
    }

    [Fact]
    public void Waits_in_game_time_stop_during_a_pause_and_waits_in_real_time_do_not()
    {
        var owner = test.Add<Spy>(prepare: s => s.Calls = []);
        test.World.Time.Scale = 0;
        var gameTimeWait = owner.StartRoutine(Wait(new WaitSeconds(.5f)));
        var realTimeWait = owner.StartRoutine(Wait(new WaitRealSeconds(.5f)));
        test.RunSeconds(1);
        Assert.Equal((false, true), (gameTimeWait.IsDone, realTimeWait.IsDone));

        static IEnumerator Wait(object wait)
        {
            yield return wait;
        }
    }

    [Fact]
    public void Code_after_an_await_continues_on_the_thread_that_steps_the_world()
    {
        int thread = Environment.CurrentManagedThreadId, returnedTo = 0;
        _ = Work();
        // On a busy machine it can take seconds until the thread pool runs the task.
        for (int i = 0; i < 30_000 && returnedTo == 0; i++)
        {
            Thread.Sleep(1);
            test.Step();
        }
        Assert.Equal(thread, returnedTo);

        async Task Work()
        {
            await Task.Run(() => { });
            returnedTo = Environment.CurrentManagedThreadId;
        }
    }

    sealed class Thrower : Renderer, ILayoutController
    {
        protected override void Frame() => throw new("frame");
        protected internal override void Draw(DrawList list, Camera camera)
        {
            list.Add(PixelTexture.White, Material, 4, 6, out _, out _, out _);
            throw new("draw");
        }

        void ILayoutController.Place(int axis) => throw new("place");

        public IEnumerator Steps()
        {
            yield return new WaitUntil(() => true);
            throw new("routine");
        }
    }

    [CallbackOrder(Frame = -10)]
    sealed class Early : Component
    {
        public List<string> Calls = null!;

        protected override void Frame() => Calls.Add("early");
    }

    [CallbackOrder(Frame = 10, Late = 10)]
    sealed class Punctual : Renderer
    {
        public List<string> Calls = null!;

        protected override void Start() => Calls.Add("punctual start");
        protected override void Frame() => Calls.Add("punctual frame");
        protected override void Animate() => Calls.Add("punctual animate");
        protected override void LateFrame() => Calls.Add("punctual late");
        protected internal override void Draw(DrawList list, Camera camera) => Calls.Add("punctual drawn");
    }

    sealed class Spy : Component
    {
        public List<string> Calls = null!;
        public Action? OnFrame, OnLate, OnDestroyed;

        protected override void Created() => Calls.Add("created");
        protected override void Activated() => Calls.Add("activated");
        protected override void Start() => Calls.Add("start");
        protected override void Frame()
        {
            Calls.Add("frame");
            OnFrame?.Invoke();
        }

        protected override void LateFrame()
        {
            Calls.Add("late");
            OnLate?.Invoke();
        }

        protected override void FixedFrame() => Calls.Add("fixed");
        protected override void Deactivated() => Calls.Add("deactivated");
        protected override void Destroyed()
        {
            Calls.Add("destroyed");
            OnDestroyed?.Invoke();
        }
    }
}
