/*
 * Tests promises: callbacks, settling, chaining, joining, awaiting, timeouts and the conversion
 * from and to tasks. A Deferred starts pending and is settled once, by Resolve or Reject, which
 * run the registered callbacks before they return. Then and When build new promises whose outcome
 * depends on others. The tests settle promises in a chosen order and compare the log or the final
 * state.
 */
using System.Threading.Tasks.Sources;
using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class PromiseTests
{
    readonly List<string> log = [];

    [Fact]
    public void Matching_callbacks_run_in_registration_order_and_immediately_on_a_settled_promise()
    {
        var promise = new Deferred();
        promise.Done(() =>
        {
            log.Add("done");
            // The promise is already settled when this is registered, so the callback runs at
            // once, ahead of the remaining ones.
            promise.Always(() => log.Add("nested"));
        });
        promise.Fail(_ => log.Add("fail")).Always(() => log.Add("always")).Done(() => log.Add("last"));

        promise.Resolve();
        promise.Done(() => log.Add("late")).Fail(_ => log.Add("never"));

        // "nested" comes before "always", although it was registered later. The Fail callbacks are
        // skipped, also the one that was added after the promise had resolved.
        Assert.Equal(["done", "nested", "always", "last", "late"], log);
    }

    [Fact]
    public void A_settled_promise_cannot_be_settled_again()
    {
        var error = new Exception("first");
        var promise = new Deferred<int>();
        promise.Fail(e => log.Add(e!.Message));

        // This type of promise can't be resolved without a result, neither directly nor by disposing it.
        Assert.Throws<NotSupportedException>(() => promise.Resolve());
        Assert.Throws<NotSupportedException>(promise.Dispose);

        // The two failed attempts left the promise pending, so it can still be rejected.
        promise.Reject(error);
        Assert.Throws<InvalidOperationException>(() => promise.Resolve(1));
        Assert.Throws<InvalidOperationException>(() => promise.Reject(null));

        Assert.True(promise.IsRejected());
        Assert.Same(error, promise.Error);
        // A rejected promise has the default value as its result, so the result alone doesn't tell
        // whether it succeeded.
        Assert.Equal(0, promise.Result);
        Assert.Equal(["first"], log);
    }

    [Fact]
    public void An_exception_in_a_callback_is_thrown_by_Resolve_and_skips_later_callbacks()
    {
        var promise = new Deferred<int>();
        promise.Done(_ => throw new FormatException()).Done(_ => log.Add("skipped"));

        Assert.Throws<FormatException>(() => promise.Resolve(1));

        // The state changes before the callbacks run, so the promise stays resolved even though
        // Resolve threw.
        Assert.True(promise.IsResolved());
        Assert.Empty(log);
    }

    [Fact]
    public void No_callback_is_lost_or_called_twice_when_threads_race()
    {
        // One attempt may miss the critical moment. Many attempts let the calls overlap in
        // different ways.
        for (int attempt = 0; attempt < 200; attempt++)
        {
            int callCount = 0;
            var promise = new Deferred();
            Parallel.Invoke(
                () => { for (int i = 0; i < 50; i++) promise.Always(() => Interlocked.Increment(ref callCount)); },
                () => promise.Resolve(),
                () => { for (int i = 0; i < 50; i++) promise.Always(() => Interlocked.Increment(ref callCount)); });
            // Two threads register 50 callbacks each. Whether one is added before or after
            // Resolve, it has to run exactly once.
            Assert.Equal(100, callCount);
        }
    }

    [Theory]
    [InlineData("resolve a, resolve next", "resolved")]
    [InlineData("resolve next, resolve a", "resolved")]
    [InlineData("reject next", "pending")]
    [InlineData("reject next, resolve a", "next")]
    [InlineData("reject next, reject a", "a")]
    public void Then_considers_the_next_promise_only_after_the_first_one_has_resolved(string steps, string outcome)
    {
        // Each promise is rejected with its own name as the message, so the outcome shows whose
        // error was passed on.
        var promises = new Dictionary<string, Deferred> { ["a"] = new(), ["next"] = new() };
        var chained = promises["a"].Then(promises["next"]);

        foreach (string[] step in steps.Split(", ").Select(s => s.Split(' ')))
        {
            if (step[0] == "resolve") promises[step[1]].Resolve();
            else promises[step[1]].Reject(new(step[1]));
        }

        // A rejection of "next" alone leaves the chain pending. If "a" then resolves, the error of
        // "next" counts, and if "a" is rejected, its own error does.
        Assert.Equal(outcome, chained.IsPending() ? "pending" : chained.Error?.Message ?? "resolved");
    }

    [Fact]
    public void When_settles_with_its_last_member_and_takes_the_first_error_in_member_order()
    {
        var middle = new Deferred<string>();
        var a = new Exception("a");
        // The first member is rejected without an error, so the first error in member order is
        // that of the second one. Only the middle member is still pending.
        var members = new IPromise[] { new Deferred().Reject(null), new Deferred().Reject(a), middle, new Deferred().Reject(new("b")) };

        var join = Deferred.When(members);
        Assert.True(join.IsPending());
        middle.Resolve("fine");

        // The last member to settle succeeded, but one rejected member is enough to reject the
        // join.
        Assert.Same(a, join.Error);
        // Lets developers see in the debugger what the promise waits for.
        Assert.Same(members, join.DebugObject);
    }

    [Fact]
    public void When_resolves_with_the_callers_array()
    {
        IPromise[] none = [], settled = [new Deferred().Resolve(), new Deferred().Resolve()];

        // The result is the very array that was passed in, even an empty one, and not a copy.
        Assert.Same(none, Deferred.When(none).Result);
        Assert.Same(settled, Deferred.When(settled).Result);
        var rejected = Deferred.When(new Deferred().Reject(null));
        Assert.True(rejected.IsRejected());
        // A join can be rejected without an error, so callers have to check its state and not only
        // Error.
        Assert.Null(rejected.Error);
    }

    [Fact]
    public void Then_runs_its_factory_when_the_source_settles_and_can_recover_from_an_error()
    {
        var source = new Deferred<int>();
        // The first factory handles a result, the second one an error. The promise that the chosen
        // factory returns decides the outcome.
        var next = source.Then(n => new Deferred<string>().Resolve($"next {n}"), e => new Deferred<string>().Resolve($"recovered from {e!.Message}"));
        var unprotected = source.Then(_ => { log.Add("called"); return new Deferred().Resolve(); });
        var mapped = source.ThenResolveWith(n => n + 1, _ => -1);
        Assert.True(next.IsPending());

        source.Reject(new("x"));

        Assert.Equal("recovered from x", next.Result);
        // Without a factory for errors, the same error object is passed on, and the factory for
        // results isn't called.
        Assert.Same(source.Error, unprotected.Error);
        Assert.Equal(-1, mapped.Result);
        Assert.Empty(log);
        // If the source has already resolved, the factory runs at once and the result is available
        // immediately.
        Assert.Equal("next 7", new Deferred<int>().Resolve(7).Then(n => new Deferred<string>().Resolve($"next {n}")).Result);
    }

    [Fact]
    public void Code_that_awaits_a_promise_resumes_within_the_call_that_settles_it_and_only_a_promise_with_a_result_throws_its_error()
    {
        var untyped = new Deferred();
        var typed = new Deferred<int>();
        // Asking for the result too early throws instead of blocking the thread.
        Assert.Equal("Promise is not yet complete!", Assert.Throws<InvalidOperationException>(() => typed.GetAwaiter().GetResult()).Message);
        // Runs up to its first await and returns here. The log shows its progress, so the task
        // itself isn't needed.
        _ = Wait();

        untyped.Reject(new("ignored"));
        // The entry is there as soon as Reject has returned. Awaiting a promise without a result
        // just goes on after a rejection.
        Assert.Equal(["untyped went on"], log);
        typed.Reject(new FormatException("thrown"));

        Assert.Equal(["untyped went on", "thrown"], log);
        // A rejected promise always counts as cancelled, whatever its error is.
        Assert.Equal(ValueTaskSourceStatus.Canceled, typed.GetAwaiter().Status);

        async Task Wait()
        {
            await untyped;
            log.Add("untyped went on");
            try
            {
                await typed;
            }
            catch (FormatException error)
            {
                log.Add(error.Message);
            }
        }
    }

    [Fact]
    public void A_promise_times_out_in_real_time_and_a_coroutine_can_wait_for_it()
    {
        using var test = new TestWorld();
        // Stops the game time, so the timeout can elapse only if it is measured in real time.
        test.World.Time.Scale = 0;
        var owner = test.Add<VantrelBehaviour>();
        var slow = new Deferred();
        var quick = new Deferred();
        bool hasResumed = false;
        // Timeout returns a routine, which counts only while a behaviour runs it.
        owner.StartRoutine(slow.Timeout(2));
        owner.StartRoutine(quick.Timeout(2));
        owner.StartRoutine(WaitForSlow());

        test.RunSeconds(1, frame: .1);
        // Resolved after about 1 of its 2 seconds. The timeout must leave it alone then, as
        // rejecting a settled promise throws.
        quick.Resolve();
        Assert.True(slow.IsPending());
        // About 2.2 seconds have passed after this, which is more than the limit of 2.
        test.RunSeconds(1.2, frame: .1);

        Assert.Equal("timed out", slow.Error!.Message);
        Assert.True(quick.IsResolved());
        Assert.True(hasResumed);

        System.Collections.IEnumerator WaitForSlow()
        {
            // Waits until the promise is settled in either way. Here it resumes after a rejection.
            yield return slow.ToYieldInstruction();
            hasResumed = true;
        }
    }

    [Fact]
    public async Task Tasks_and_promises_can_be_converted_into_each_other()
    {
        var source = new TaskCompletionSource<int>();
        var promise = source.Task.ToPromise();
        source.SetResult(5);
        Assert.Equal(5, await promise.ToAwaitableTask());

        var failed = Task.FromException(new FormatException()).ToPromise();
        // The task had already failed when it was converted, so the promise has its error from the
        // start.
        Assert.IsType<FormatException>(failed.Error);
        // Doesn't throw, because the promise has no result.
        await failed.ToAwaitableTask();
    }

    [Fact]
    public async Task An_awaited_error_keeps_its_original_stack_trace()
    {
        var failed = new Deferred<int>();
        // The exception has been thrown and caught before, so it already carries a stack trace
        // that names ThrowError.
        _ = failed.Reject(CatchError());
        // A plain throw of the stored exception would start a new trace at the await, and
        // ThrowError would be missing from it.
        Assert.Contains(nameof(ThrowError), (await Assert.ThrowsAsync<FormatException>(async () => await failed)).StackTrace);

        static Exception CatchError()
        {
            try
            {
                ThrowError();
                // Never reached, because ThrowError throws, but the compiler requires a return
                // value here.
                return null!;
            }
            catch (FormatException error)
            {
                return error;
            }
        }

        static void ThrowError() => throw new FormatException();
    }
}
