using System.Collections;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Threading.Tasks.Sources;

namespace Kestra.Vantrel.Util.Promise;

/// <summary>Chaining, forwarding and waiting for promises.</summary>
public static class IPromiseExtensions
{
    /// <summary>If called on the main thread, the promise settles there, not on the thread that completes the task.</summary>
    public static IPromise ToPromise(this Task t)
    {
        var promise = new Deferred();
        Follow();
        return promise;

        async void Follow()
        {
            try
            {
                await t;
            }
            catch (Exception error)
            {
                _ = promise.Reject(error);
                return;
            }
            _ = promise.Resolve();
        }
    }

    /// <inheritdoc cref="ToPromise(Task)"/>
    public static IPromise<T> ToPromise<T>(this Task<T> t)
    {
        var promise = new Deferred<T>();
        Follow();
        return promise;

        async void Follow()
        {
            T result;
            try
            {
                result = await t;
            }
            catch (Exception error)
            {
                _ = promise.Reject(error);
                return;
            }
            _ = promise.Resolve(result);
        }
    }

    /// <summary>Returns a task that completes when the promise settles. It doesn't throw if the promise is rejected.</summary>
    public static async Task ToAwaitableTask(this IPromise p) => await p;

    /// <summary>Returns a task that ends with the promise's result or error.</summary>
    public static async Task<T> ToAwaitableTask<T>(this IPromise<T> p) => await p;

    /// <summary>An await continues within the call that settles the promise. It doesn't throw if the promise is rejected.</summary>
    public static PromiseAwaiter GetAwaiter(this IPromise p) => new(p);

    /// <summary>An await continues within the call that settles the promise. It throws the error if the promise is rejected.</summary>
    public static PromiseAwaiter<T> GetAwaiter<T>(this IPromise<T> p) => new(p);

    /// <summary>
    /// Returns a coroutine that rejects the promise with "timed out" if it is still pending after the given number of seconds in real time.
    /// </summary>
    public static IEnumerator Timeout(this Deferred d, float timeout)
    {
        var time = World.Current.Time;
        float start = time.RealSinceStart;
        while (d.IsPending() && time.RealSinceStart - start < timeout) yield return null;
        if (d.IsPending()) d.Reject(new Exception("timed out"));
    }

    /// <summary>Returns an object that a coroutine can yield to wait until the promise has settled.</summary>
    public static PromiseYieldInstruction ToYieldInstruction(this IPromise p) => new(p);

    /// <summary>
    /// Wraps a coroutine so that an exception rejects the promises that are still pending. Otherwise the exception would only be logged, and
    /// callers that wait for a promise would wait forever.
    /// </summary>
    public static IEnumerator OrReject(this IEnumerator routine, params Deferred[] promises)
    {
        var callStack = new Stack<IEnumerator>([routine]);
        while (callStack.TryPeek(out var innermost))
        {
            try
            {
                if (!innermost.MoveNext())
                {
                    callStack.Pop();
                    continue;
                }
            }
            catch (Exception error)
            {
                foreach (var promise in promises)
                    if (promise.IsPending()) promise.Reject(error);
                yield break;
            }
            if (innermost.Current is IEnumerator nested) callStack.Push(nested);
            else yield return innermost.Current;
        }
    }

    /// <summary>
    /// Runs the coroutine on the host. The promise resolves when the coroutine ends, and also when it is stopped because the host's object was
    /// destroyed or deactivated. A stopped coroutine raises no error, so callers would otherwise wait forever.
    /// </summary>
    public static IPromise ToPromise(this IEnumerator routine, Component host)
    {
        var completion = new Deferred();
        if (!host.IsAlive() || !host.Object.IsActiveInHierarchy) return completion.Resolve();
        host.StartRoutine(Run());
        return completion;

        IEnumerator Run()
        {
            // Disposing resolves the promise. This also happens when the coroutine is stopped.
            using (completion) yield return routine;
        }
    }

    /// <summary>Settles <paramref name="d"/>, which must still be pending then, in the same way as <paramref name="promise"/>.</summary>
    public static void ResolveOrRejectWith(this Deferred d, IPromise promise) =>
        promise.Done(() => d.Resolve()).Fail(error => d.Reject(error));

    /// <inheritdoc cref="ResolveOrRejectWith(Deferred, IPromise)"/>
    public static void ResolveOrRejectWith<T>(this Deferred<T> d, IPromise<T> promise) =>
        promise.Done(result => d.Resolve(result)).Fail(error => d.Reject(error));

    public static IPromise Then(this IPromise p, Func<IPromise> nextPromiseFactory) => p.Then(nextPromiseFactory, null);

    /// <summary>When <paramref name="p"/> settles, continues with a promise from the factory that matches the outcome.</summary>
    /// <param name="errorPromiseFactory">Creates a promise to recover from the error. Without it, the error is passed on.</param>
    public static IPromise Then(this IPromise p, Func<IPromise> nextPromiseFactory, Func<Exception?, IPromise>? errorPromiseFactory)
    {
        var chainedPromise = new Deferred();
        p.Done(() => chainedPromise.ResolveOrRejectWith(nextPromiseFactory()));
        p.Fail(FailWith(chainedPromise, errorPromiseFactory));
        return chainedPromise;
    }

    public static IPromise<TResult> Then<TResult>(this IPromise p, Func<IPromise<TResult>> nextPromiseFactory) =>
        p.Then(nextPromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise<TResult> Then<TResult>(
        this IPromise p, Func<IPromise<TResult>> nextPromiseFactory, Func<Exception?, IPromise<TResult>>? errorPromiseFactory)
    {
        var chainedPromise = new Deferred<TResult>();
        p.Done(() => chainedPromise.ResolveOrRejectWith(nextPromiseFactory()));
        p.Fail(FailWith(chainedPromise, errorPromiseFactory));
        return chainedPromise;
    }

    public static IPromise<TNext> Then<T, TNext>(this IPromise<T> p, Func<T, IPromise<TNext>> nextPromiseFactory) =>
        p.Then(nextPromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise<TNext> Then<T, TNext>(
        this IPromise<T> p, Func<T, IPromise<TNext>> nextPromiseFactory, Func<Exception?, IPromise<TNext>>? failPromiseFactory)
    {
        var chainedPromise = new Deferred<TNext>();
        p.Done(result => chainedPromise.ResolveOrRejectWith(nextPromiseFactory(result)));
        p.Fail(FailWith(chainedPromise, failPromiseFactory));
        return chainedPromise;
    }

    public static IPromise Then<T>(this IPromise<T> p, Func<T, IPromise> donePromiseFactory) => p.Then(donePromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise Then<T>(
        this IPromise<T> p, Func<T, IPromise> nextPromiseFactory, Func<Exception?, IPromise>? failPromiseFactory)
    {
        var chainedPromise = new Deferred();
        p.Done(result => chainedPromise.ResolveOrRejectWith(nextPromiseFactory(result)));
        p.Fail(FailWith(chainedPromise, failPromiseFactory));
        return chainedPromise;
    }

    public static IPromise<TResult> ThenResolveWith<TResult>(this IPromise p, Func<TResult> doneFilter) =>
        p.ThenResolveWith(doneFilter, null);

    /// <param name="doneFilter">Provides the result of the returned promise.</param>
    /// <param name="failFilter">Converts an error to a result. Without it, the error is passed on.</param>
    public static IPromise<TResult> ThenResolveWith<TResult>(
        this IPromise p, Func<TResult> doneFilter, Func<Exception?, TResult>? failFilter)
    {
        var chainedPromise = new Deferred<TResult>();
        p.Done(() => chainedPromise.Resolve(doneFilter()));
        p.Fail(FailWith(chainedPromise, failFilter));
        return chainedPromise;
    }

    public static IPromise<TResult> ThenResolveWith<T, TResult>(this IPromise<T> p, Func<T, TResult> doneFilter) =>
        p.ThenResolveWith(doneFilter, null);

    /// <inheritdoc cref="ThenResolveWith{TResult}(IPromise, Func{TResult}, Func{Exception, TResult})"/>
    public static IPromise<TResult> ThenResolveWith<T, TResult>(
        this IPromise<T> p, Func<T, TResult> doneFilter, Func<Exception?, TResult>? failFilter)
    {
        var chainedPromise = new Deferred<TResult>();
        p.Done(result => chainedPromise.Resolve(doneFilter(result)));
        p.Fail(FailWith(chainedPromise, failFilter));
        return chainedPromise;
    }

    static Action<Exception?> FailWith(Deferred chainedPromise, Func<Exception?, IPromise>? failPromiseFactory) =>
        failPromiseFactory == null ? error => chainedPromise.Reject(error) : error => chainedPromise.ResolveOrRejectWith(failPromiseFactory(error));

    static Action<Exception?> FailWith<T>(Deferred<T> chainedPromise, Func<Exception?, IPromise<T>>? failPromiseFactory) =>
        failPromiseFactory == null ? error => chainedPromise.Reject(error) : error => chainedPromise.ResolveOrRejectWith(failPromiseFactory(error));

    static Action<Exception?> FailWith<T>(Deferred<T> chainedPromise, Func<Exception?, T>? failFilter) =>
        failFilter == null ? error => chainedPromise.Reject(error) : error => chainedPromise.Resolve(failFilter(error));

    static ValueTaskSourceStatus StatusOf(IPromise p)
    {
        if (p.IsPending()) return ValueTaskSourceStatus.Pending;
        return p.IsRejected() ? ValueTaskSourceStatus.Canceled : ValueTaskSourceStatus.Succeeded;
    }

    static InvalidOperationException NotComplete() => new("Promise is not yet complete!");

    public readonly record struct PromiseAwaiter(IPromise p) : ICriticalNotifyCompletion
    {
        /// <summary>A rejection counts as cancelled, never as faulted.</summary>
        public ValueTaskSourceStatus Status => StatusOf(p);

        public bool IsCompleted => !p.IsPending();

        public void GetResult()
        {
            if (p.IsPending()) throw NotComplete();
        }

        public void OnCompleted(Action continuation) => p.Always(continuation);
        public void UnsafeOnCompleted(Action continuation) => p.Always(continuation);
    }

    public readonly record struct PromiseAwaiter<T>(IPromise<T> p) : ICriticalNotifyCompletion
    {
        /// <inheritdoc cref="PromiseAwaiter.Status"/>
        public ValueTaskSourceStatus Status => StatusOf(p);

        public bool IsCompleted => !p.IsPending();

        public T GetResult()
        {
            if (p.IsRejected())
            {
                if (p.Error == null) throw new OperationCanceledException();
                // Preserves the original stack trace.
                ExceptionDispatchInfo.Throw(p.Error);
            }
            return p.IsPending() ? throw NotComplete() : p.Result;
        }

        public void OnCompleted(Action continuation) => p.Always(continuation);
        public void UnsafeOnCompleted(Action continuation) => p.Always(continuation);
    }
}
