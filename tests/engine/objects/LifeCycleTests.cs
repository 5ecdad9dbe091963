/*
 * Checks when the engine calls a component's callbacks, and when destroyed objects leave their
 * scene. A test builds objects in its TestWorld, steps it, and compares the names that Spy and the
 * other nested components recorded with the expected order. Some tests hand the shared list to a
 * spy, others read the spy's own list. Changes made between steps show which callbacks run at once
 * and which wait for a frame. Thrower and Reader fail on purpose, so that the logged entries can
 * be checked too.
 */
using System.Collections;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Objects;

public sealed class LifeCycleTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so neither the world nor the recorded calls
    /// carry over to the next one.
    /// </summary>
    readonly TestWorld test = new();
    readonly List<string> calls = [];

    public void Dispose() => test.Dispose();

    [Fact]
    public void Component_callbacks_run_in_order_and_Start_waits_for_the_next_frame()
    {
        // The list has to be set in prepare, which runs before Created. Set after Add, it would
        // miss the first two calls.
        var spy = test.Add<Spy>(prepare: s => s.Calls = calls);
        Assert.Equal(["created", "activated"], calls);

        test.Step(seconds: .02);
        // Distinct keeps the first of equal names, so the order counts here and the number of
        // fixed steps in the frame does not.
        Assert.Equal(["created", "activated", "start", "fixed", "frame", "late"], calls.Distinct());

        calls.Clear();
        spy.Object.SetActive(false);
        spy.Object.SetActive(true);
        // Too short for a fixed step.
        test.Step(seconds: .001);
        // Removal waits for the next step, in which the component gets no more frame callbacks.
        // The expected list also lacks a second created and start: switching the object off and on
        // repeats neither.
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

        // The second call has no effect.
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

        // The inactive parent holds back even Created for the child. Activating it makes up for
        // both callbacks at once, without a step.
        holder.SetActive(true);
        Assert.Equal(["created", "activated"], calls);
    }

    [Fact]
    public void A_child_that_leaves_or_joins_a_destroyed_parent_is_destroyed_with_it()
    {
        var parent = test.Scene.Create("Parent");
        var leavingChild = parent.CreateChild("Leaver").Add<Spy>();
        parent.Destroy();
        leavingChild.Transform.SetParent(null);
        var newChild = parent.CreateChild("Joiner").Add<Spy>();

        test.Step();
        // No frame ran between Add and Destroy, so start is missing. Moving to the top level after
        // Destroy did not save the child.
        Assert.Equal(["created", "activated", "deactivated", "destroyed"], leavingChild.Calls);
        Assert.Equal("destroyed", newChild.Calls[^1]);
        Assert.False(newChild.Object.IsAlive());
        Assert.Empty(test.Scene.Roots);
    }

    [Fact]
    public void All_destroyed_objects_are_removed_even_if_a_callback_destroys_one_of_them_again()
    {
        var first = test.Scene.Create("First");
        first.Destroy();
        // Second's callback destroys First while the pending objects are being removed. Third
        // comes after both, so it would be left in Roots if that interrupted the removal.
        test.Add<Spy>("Second", s => s.OnDestroyed = first.DestroyNow).Object.Destroy();
        test.Scene.Create("Third").Destroy();
        test.Step();
        Assert.Empty(test.Scene.Roots);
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
        thrower.StartRoutine(thrower.ThrowLater());
        test.World.Layouts.MarkChanged(broken);
        test.Add<Spy>(prepare: s => s.Calls = calls);
        test.Add<SpriteRenderer>(prepare: r => r.Sprite = new("White", PixelTexture.White, new(0, 0, 1, 1), new(1), new(.5f)));
        var frame = new RenderFrame();
        test.World.Frame(.02, renderFrame: frame);

        Assert.Equal(["routine", "frame", "place", "draw"], test.Entries.Select(entry => entry.Error!.Message));
        Assert.Equal(["created", "activated", "start", "fixed", "frame", "late"], calls);
        // Only the other object's sprite is drawn, as two triangles. What the thrower had drawn before its exception is removed.
        Assert.Equal(6, frame[0].List.IndexCount);
    }

    [Fact]
    public void An_error_explains_that_a_component_was_not_injected_or_was_used_on_another_thread()
    {
        test.ExpectsErrors = true;
        test.Add<Reader>("Desk");
        var otherThread = new Thread(() => test.Add<Spy>("Chair", spy => spy.Calls = calls));
        otherThread.Start();
        // Waiting here ensures that the thread's entry has been logged, after that of Reader,
        // before the entries are compared.
        otherThread.Join();
        Assert.Collection(test.Entries,
            entry => Assert.EndsWith("Null fields of Reader on 'Desk': text. SceneObject.Add doesn't fill [Inject] fields: use Instantiator.AddComponent", entry.Text),
            entry => Assert.StartsWith("Spy on 'Chair' was used on another thread", entry.Text));
    }

    [Theory]
    [InlineData("frame")]
    [InlineData("late")]
    public void A_component_is_neither_updated_nor_drawn_before_its_Start(string creatingCallback)
    {
        test.Add<Camera>();
        var creator = test.Add<Spy>();
        if (creatingCallback == "frame") creator.OnFrame = CreateComponents;
        else creator.OnLate = CreateComponents;
        test.World.Frame(.001, renderFrame: new());
        Assert.Single(creator.Calls, "frame");
        // Punctual's order of 10 places its turn after the creator's in both passes, so its own
        // callbacks could come in the creating frame itself. Start must still be the first.
        Assert.Equal("punctual start", calls.First(call => call.StartsWith("punctual")));
        Assert.Contains("punctual drawn", calls);
        // The turn of this component had already passed when it was created.
        Assert.DoesNotContain("early", calls);
        test.Step();
        Assert.Contains("early", calls);

        void CreateComponents()
        {
            // The callback runs again in the later Step, which must not add a second pair of
            // components.
            if (test.World.Time.FrameCount > 1) return;
            // Setting Calls after Add is early enough for these two classes: they don't override
            // Created or Activated, and Start doesn't run within Add.
            test.Add<Early>().Calls = calls;
            test.Add<Punctual>().Calls = calls;
        }
    }

    [Fact]
    public void Objects_can_be_destroyed_and_created_during_a_frame_callback()
    {
        Spy? newSpy = null;
        var destroyedSpy = test.Add<Spy>();
        destroyedSpy.OnFrame = () =>
        {
            destroyedSpy.Object.DestroyNow();
            newSpy = test.Add<Spy>();
        };
        test.Step();
        // The new spy is started and gets its late call in the same frame, but the pass of frame
        // callbacks under way leaves it out.
        Assert.Equal(["start", "late"], newSpy!.Calls.Where(call => call is "start" or "frame" or "late"));
        Assert.DoesNotContain("late", destroyedSpy.Calls);
    }

    /// <summary>Throws in each of its callbacks.</summary>
    sealed class Thrower : Renderer, ILayoutController
    {
        protected override void Frame() => throw new("frame");

        protected internal override void Draw(DrawList list, Camera camera)
        {
            // The quad is added before the throw to leave something to remove. If it stayed, the
            // frame would have 12 indices instead of 6.
            list.Add(PixelTexture.White, Material, vertexCount: 4, indexCount: 6, out _, out _, out _);
            throw new("draw");
        }

        void ILayoutController.Place(int axis) => throw new("place");

        /// <summary>
        /// The code up to the yield runs when the routine starts; the throw comes only when it is
        /// resumed.
        /// </summary>
        public IEnumerator ThrowLater()
        {
            yield return new WaitUntil(() => true);
            throw new("routine");
        }
    }

    sealed class Reader : Component
    {
        [Inject] readonly string text = null!;

        /// <summary>
        /// Throws while text is null, so an error message that called it would fail in turn.
        /// </summary>
        public override string ToString() => text.Trim();

        protected override void Created() => _ = text.Length;
    }

    /// <summary>Its turn comes before that of most components.</summary>
    [CallbackOrder(Frame = -10)]
    sealed class Early : Component
    {
        public List<string> Calls = null!;

        protected override void Frame() => Calls.Add("early");
    }

    /// <summary>Its turn comes after that of most components.</summary>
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

    /// <summary>Records its callbacks, and lets the test add code to some of them.</summary>
    sealed class Spy : Component
    {
        public List<string> Calls = [];
        /// <summary>
        /// These run after the name of their callback is recorded, so it is in the list even if the
        /// added code destroys the object.
        /// </summary>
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
