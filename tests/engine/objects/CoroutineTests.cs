/*
 * Checks when coroutines start, wait, resume and stop, and on which thread code continues after an
 * await. The coroutine tests start iterators on an Owner component, step a TestWorld, and then
 * look at the shared calls list or at the Routine that StartRoutine returned. StartRoutine itself
 * runs the iterator up to its first unfinished wait, and the later parts run while the world is
 * stepped. What a test expects thus depends on the exact number of steps.
 */
using System.Collections;
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Objects;

public sealed class CoroutineTests : IDisposable
{
    readonly TestWorld test = new();
    readonly List<string> calls = [];

    public void Dispose() => test.Dispose();

    [Fact]
    public void Coroutines_start_immediately_and_resume_in_the_frame_in_which_their_wait_ends()
    {
        var owner = test.Add<Owner>();
        var inner = owner.StartRoutine(Inner());
        var outer = owner.StartRoutine(Outer(inner));
        // No step has run yet: both got this far inside StartRoutine.
        Assert.Equal(["inner", "outer"], calls);

        // Inner waits for two frames and ends in the second. Outer goes on in that same step, and
        // Nested, which has no wait, costs no further frame either.
        test.Step(2);
        Assert.Equal(["inner", "outer", "inner ends", "outer goes on", "nested", "outer ends"], calls);
        Assert.True(outer.IsDone);

        IEnumerator Inner()
        {
            calls.Add("inner");
            // A condition that is already met costs no frame.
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
        var owner = test.Add<Owner>();
        // The ??= starts the routine in the first frame only. Later callbacks would otherwise
        // replace it with a new one.
        owner.OnFrame = () => routine ??= owner.StartRoutine(WaitOneFrame());
        test.Step();
        // The wait began during this frame, so the frame itself must not count as the one waited
        // for.
        Assert.False(routine!.IsDone);
        test.Step();
        Assert.True(routine.IsDone);

        static IEnumerator WaitOneFrame()
        {
            yield return null;
        }
    }

    [Fact]
    public void A_coroutine_handle_passed_by_reference_is_stored_before_the_first_step()
    {
        Routine? runningRoutine = null;
        test.Add<Owner>().StartRoutine(ref runningRoutine, ForgetItself());
        // If the handle were stored after the first step, it would overwrite the null that the coroutine sets.
        Assert.Null(runningRoutine);

        // Uses the same variable that is passed by reference, and ends without a wait, so the null
        // is set before StartRoutine returns.
        IEnumerator ForgetItself()
        {
            runningRoutine = null;
            yield break;
        }
    }

    [Fact]
    public void A_coroutine_takes_no_further_step_once_its_owner_is_destroyed()
    {
        var owner = test.Add<Owner>();
        // Belongs to another owner, so it survives the destruction and runs to its end. That end
        // would wake Outer, whose own owner is gone by then.
        var inner = test.Add<Owner>().StartRoutine(Inner());
        owner.StartRoutine(Outer());
        test.Step(3);
        Assert.Equal(["inner ends"], calls);

        IEnumerator Inner()
        {
            yield return null;
            owner.Object.Destroy();
            calls.Add("inner ends");
        }

        IEnumerator Outer()
        {
            yield return inner;
            calls.Add("outer goes on");
        }
    }

    [Fact]
    public void Deactivating_an_object_stops_its_coroutines_for_good()
    {
        var owner = test.Add<Owner>();
        var routine = owner.StartRoutine(Count());
        // A disabled component's coroutines go on.
        owner.Enabled = false;
        test.Step();
        // One entry comes from the start and one from the step, which ran although the component
        // was disabled.
        Assert.Equal(2, calls.Count);

        owner.Object.SetActive(false);
        // No step lies between the two calls, so the stop can't depend on a frame that finds the
        // object inactive.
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
        var routine = scene.Create("Owner").Add<Owner>().StartRoutine(Outer());
        // Another component of the scene, whose callbacks must not be affected by the exception.
        scene.Create("Neighbour").Add<Neighbour>(neighbour => neighbour.Calls = calls);

        // Three ways to end the routine while Outer waits for Inner. Each has to leave both
        // iterators, so that their finally blocks run.
        if (action == "stop") routine.Stop();
        else if (action == "destroy") routine.Owner.Object.Destroy();
        else test.World.Scenes.Unload(scene);
        test.World.Frame(.001);

        // The exception is logged exactly once and doesn't reach the code that stopped the
        // routine.
        Assert.Equal("inner", Assert.Single(test.Entries).Error!.Message);
        Assert.Contains("outer left", calls);
        // The neighbour lives on and is updated as usual, unless its scene was unloaded. Then it
        // must still get its Destroyed callback despite the exception.
        Assert.Contains(action == "unload" ? "neighbour destroyed" : "neighbour updated", calls);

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
                // Must not keep the finally block of Outer, which waits for this iterator, from
                // running.
                throw new("inner");
            }
        }
    }

    [Fact]
    public void Waits_in_game_time_stop_during_a_pause_and_waits_in_real_time_do_not()
    {
        var owner = test.Add<Owner>();
        // Game time stands still from here on, while real time goes on with each step.
        test.World.Time.Scale = 0;
        var gameTimeWait = owner.StartRoutine(Wait(new WaitSeconds(.5f)));
        var realTimeWait = owner.StartRoutine(Wait(new WaitRealSeconds(.5f)));
        // Twice the length of the waits, so the real-time one must be over.
        test.RunSeconds(1);
        Assert.False(gameTimeWait.IsDone);
        Assert.True(realTimeWait.IsDone);

        static IEnumerator Wait(object wait)
        {
            yield return wait;
        }
    }

    [Fact]
    public void Code_after_an_await_continues_on_the_thread_that_steps_the_world()
    {
        int steppingThread = Environment.CurrentManagedThreadId, threadAfterAwait = 0;
        // Runs on this thread up to the await. The task is not awaited, because the rest can only
        // run while the loop below steps the world; waiting for it here would block for ever.
        _ = Work();
        // On a busy machine it can take seconds until the thread pool runs the task.
        for (int i = 0; i < 30_000 && threadAfterAwait == 0; i++)
        {
            // Gives the thread pool time to work, for at least 30 seconds in all before the test
            // gives up. Thread IDs are never 0, so 0 means that the code after the await hasn't
            // run yet.
            Thread.Sleep(1);
            test.Step();
        }
        Assert.Equal(steppingThread, threadAfterAwait);

        async Task Work()
        {
            await Task.Run(() => { });
            threadAfterAwait = Environment.CurrentManagedThreadId;
        }
    }

    sealed class Owner : Component
    {
        /// <summary>
        /// May stay null, for tests that need the component only as the owner of a routine.
        /// </summary>
        public Action? OnFrame;

        protected override void Frame() => OnFrame?.Invoke();
    }

    sealed class Neighbour : Component
    {
        /// <summary>
        /// Has to be set when the component is added, because both callbacks below use it without a
        /// check.
        /// </summary>
        public List<string> Calls = null!;

        protected override void LateFrame() => Calls.Add("neighbour updated");
        protected override void Destroyed() => Calls.Add("neighbour destroyed");
    }
}
