using System.Collections;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Threading.Tasks.Sources;

namespace Kestra.Vantrel.Util.Promise;

/// <summary>Chaining, forwarding and waiting for promises.</summary>
public static class IPromiseExtensions
{
    /// <summary>Settles on the thread that awaits the task, not on the one that completes it.</summary>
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

    /// <summary>A task that completes when the promise settles either way; a rejection is no error here.</summary>
    public static async Task ToAwaitableTask(this IPromise p) => await p;

    /// <summary>A task that ends with the promise's result or error.</summary>
    public static async Task<T> ToAwaitableTask<T>(this IPromise<T> p) => await p;

    /// <summary>Awaiting goes on inside the call that settles the promise, and also when it was rejected.</summary>
    public static PromiseAwaiter GetAwaiter(this IPromise p) => new(p);

    /// <summary>Awaiting goes on inside the call that settles the promise, and throws the error of a rejected one.</summary>
    public static PromiseAwaiter<T> GetAwaiter<T>(this IPromise<T> p) => new(p);

    /// <summary>
    /// A routine that rejects the promise with "timed out" if it is still pending after so many seconds of real time.
    /// </summary>
    public static IEnumerator Timeout(this Deferred d, float timeout)
    {
        var time = World.Current.Time;
        float start = time.RealSinceStart;
        while (d.IsPending() && time.RealSinceStart - start < timeout) yield return null;
        if (d.IsPending()) d.Reject(new Exception("timed out"));
    }

    /// <summary>For a routine to yield; it goes on when the promise has settled either way.</summary>
    public static PromiseYieldInstruction ToYieldInstruction(this IPromise p) => new(p);

    /// <summary>
    /// The same routine, but what it throws rejects the promises that are still pending. A routine's error otherwise only stands in the
    /// log, and who waits for a promise that it should have settled waits for ever.
    /// </summary>
    public static IEnumerator OrReject(this IEnumerator routine, params Deferred[] promises)
    {
        var running = new Stack<IEnumerator>([routine]);
        while (running.TryPeek(out var steps))
        {
            try
            {
                if (!steps.MoveNext())
                {
                    running.Pop();
                    continue;
                }
            }
            catch (Exception error)
            {
                foreach (var promise in promises)
                    if (promise.IsPending()) promise.Reject(error);
                yield break;
            }
            if (steps.Current is IEnumerator inner) running.Push(inner);
            else yield return steps.Current;
        }
    }

    /// <summary>
    /// Runs the routine on the host. The promise is resolved when it is over, also because the host's object was destroyed or switched off: a
    /// routine then stops without a word, and who waits for what it should have settled waits for ever.
    /// </summary>
    public static IPromise ToPromise(this IEnumerator routine, Component host)
    {
        var isOver = new Deferred();
        if (!host.IsAlive() || !host.Object.IsActiveInHierarchy) return isOver.Resolve();
        host.StartRoutine(Run());
        return isOver;

        IEnumerator Run()
        {
            using (isOver) yield return routine;
        }
    }

    /// <summary>Settles <paramref name="d"/>, which must still be pending then, as <paramref name="promise"/> does.</summary>
    public static void ResolveOrRejectWith(this Deferred d, IPromise promise) =>
        promise.Done(() => d.Resolve()).Fail(error => d.Reject(error));

    /// <inheritdoc cref="ResolveOrRejectWith(Deferred, IPromise)"/>
    public static void ResolveOrRejectWith<T>(this Deferred<T> d, IPromise<T> promise) =>
        promise.Done(result => d.Resolve(result)).Fail(error => d.Reject(error));

    public static IPromise Then(this IPromise p, Func<IPromise> nextPromiseFactory) => p.Then(nextPromiseFactory, null);

    /// <summary>Goes on with the promise that the matching factory makes when <paramref name="p"/> settles.</summary>
    /// <param name="errorPromiseFactory">Makes the promise to recover with; without it the error is passed on.</param>
    public static IPromise Then(this IPromise p, Func<IPromise> nextPromiseFactory, Func<Exception?, IPromise>? errorPromiseFactory)
    {
        var chained = new Deferred();
        p.Done(() => chained.ResolveOrRejectWith(nextPromiseFactory()));
        p.Fail(FailWith(chained, errorPromiseFactory));
        return chained;
    }

    public static IPromise<TResult> Then<TResult>(this IPromise p, Func<IPromise<TResult>> nextPromiseFactory) =>
        p.Then(nextPromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise<TResult> Then<TResult>(
        this IPromise p, Func<IPromise<TResult>> nextPromiseFactory, Func<Exception?, IPromise<TResult>>? errorPromiseFactory)
    {
        var chained = new Deferred<TResult>();
        p.Done(() => chained.ResolveOrRejectWith(nextPromiseFactory()));
        p.Fail(FailWith(chained, errorPromiseFactory));
        return chained;
    }

    public static IPromise<TNext> Then<T, TNext>(this IPromise<T> p, Func<T, IPromise<TNext>> nextPromiseFactory) =>
        p.Then(nextPromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise<TNext> Then<T, TNext>(
        this IPromise<T> p, Func<T, IPromise<TNext>> nextPromiseFactory, Func<Exception?, IPromise<TNext>>? failPromiseFactory)
    {
        var chained = new Deferred<TNext>();
        p.Done(result => chained.ResolveOrRejectWith(nextPromiseFactory(result)));
        p.Fail(FailWith(chained, failPromiseFactory));
        return chained;
    }

    public static IPromise Then<T>(this IPromise<T> p, Func<T, IPromise> donePromiseFactory) => p.Then(donePromiseFactory, null);

    /// <inheritdoc cref="Then(IPromise, Func{IPromise}, Func{Exception, IPromise})"/>
    public static IPromise Then<T>(
        this IPromise<T> p, Func<T, IPromise> nextPromiseFactory, Func<Exception?, IPromise>? failPromiseFactory)
    {
        var chained = new Deferred();
        p.Done(result => chained.ResolveOrRejectWith(nextPromiseFactory(result)));
        p.Fail(FailWith(chained, failPromiseFactory));
        return chained;
    }

    public static IPromise<TResult> ThenResolveWith<TResult>(this IPromise p, Func<TResult> doneFilter) =>
        p.ThenResolveWith(doneFilter, null);

    /// <param name="failFilter">Turns an error into a result; without it the error is passed on.</param>
    public static IPromise<TResult> ThenResolveWith<TResult>(
        this IPromise p, Func<TResult> doneFilter, Func<Exception?, TResult>? failFilter)
    {
        var chained = new Deferred<TResult>();
        p.Done(() => chained.Resolve(doneFilter()));
        p.Fail(FailWith(chained, failFilter));
        return chained;
    }

    public static IPromise<TResult> ThenResolveWith<T, TResult>(this IPromise<T> p, Func<T, TResult> doneFilter) =>
        p.ThenResolveWith(doneFilter, null);

    /// <inheritdoc cref="ThenResolveWith{TResult}(IPromise, Func{TResult}, Func{Exception, TResult})"/>
    public static IPromise<TResult> ThenResolveWith<T, TResult>(
        this IPromise<T> p, Func<T, TResult> doneFilter, Func<Exception?, TResult>? failFilter)
    {
        var chained = new Deferred<TResult>();
        p.Done(result => chained.Resolve(doneFilter(result)));
        p.Fail(FailWith(chained, failFilter));
        return chained;
    }

    static Action<Exception?> FailWith(Deferred chained, Func<Exception?, IPromise>? recover) =>
        recover == null ? error => chained.Reject(error) : error => chained.ResolveOrRejectWith(recover(error));

    static Action<Exception?> FailWith<T>(Deferred<T> chained, Func<Exception?, IPromise<T>>? recover) =>
        recover == null ? error => chained.Reject(error) : error => chained.ResolveOrRejectWith(recover(error));

    static Action<Exception?> FailWith<T>(Deferred<T> chained, Func<Exception?, T>? failFilter) =>
        failFilter == null ? error => chained.Reject(error) : error => chained.Resolve(failFilter(error));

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
                // Keeps the place where it arose.
                ExceptionDispatchInfo.Throw(p.Error);
            }
            return p.IsPending() ? throw NotComplete() : p.Result;
        }

        public void OnCompleted(Action continuation) => p.Always(continuation);
        public void UnsafeOnCompleted(Action continuation) => p.Always(continuation);
    }
}
