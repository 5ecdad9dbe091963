namespace Kestra.Vantrel.Util.Promise;

/// <summary>The owner's side of a promise, which settles it exactly once. All other code sees only <see cref="IPromise"/>.</summary>
public class Deferred : IPromise, IDisposable
{
    public enum Statuses
    {
        Pending = 0,
        Resolved = 1,
        Rejected = 2,
    }

    /// <summary>A registered callback, with a function that calls it if the outcome matches its kind.</summary>
    protected readonly record struct DeferredCallback(Action<Deferred, Delegate> ExecuteCallbackAction, Delegate callback)
    {
        public void Execute(Deferred promise) => ExecuteCallbackAction(promise, callback);
    }

    // Static, so that registering a callback allocates no second delegate.
    static readonly Action<Deferred, Delegate> ExecuteDoneCallback = (promise, callback) =>
    {
        if (promise.state == Statuses.Resolved) ((Action)callback)();
    };

    static readonly Action<Deferred, Delegate> ExecuteFailCallback = (promise, callback) =>
    {
        if (promise.state == Statuses.Rejected) ((Action<Exception?>)callback)(promise.Error);
    };

    static readonly Action<Deferred, Delegate> ExecuteAlwaysCallback = (_, callback) => ((Action)callback)();

    // Written under the lock on this object, which is also held while the callbacks run; read without it.
    volatile Statuses state;
    List<DeferredCallback>? allCallbacks;

    public Statuses State => state;
    public Exception? Error { get; private set; }
    public object? DebugObject { get; set; }

    public bool IsPending() => state == Statuses.Pending;
    public bool IsResolved() => state == Statuses.Resolved;
    public bool IsRejected() => state == Statuses.Rejected;

    public IPromise Done(Action callback)
    {
        Register(ExecuteDoneCallback, callback);
        return this;
    }

    public IPromise Fail(Action<Exception?> callback)
    {
        Register(ExecuteFailCallback, callback);
        return this;
    }

    public IPromise Always(Action callback)
    {
        Register(ExecuteAlwaysCallback, callback);
        return this;
    }

    public IPromise Then(IPromise nextPromise)
    {
        var chainedPromise = new Deferred();
        Done(() => nextPromise.Done(() => chainedPromise.Resolve()).Fail(error => chainedPromise.Reject(error)));
        Fail(error => chainedPromise.Reject(error));
        return chainedPromise;
    }

    public virtual IPromise Resolve()
    {
        Settle(Statuses.Resolved);
        return this;
    }

    /// <param name="error">The value of <see cref="Error"/>. May be null.</param>
    public IPromise Reject(Exception? error)
    {
        lock (this)
        {
            ThrowIfSettled();
            Error = error;
            Settle(Statuses.Rejected);
        }
        return this;
    }

    /// <summary>Resolves the promise if it is still pending.</summary>
    public void Dispose()
    {
        if (IsPending()) Resolve();
    }

    /// <summary>
    /// Returns a promise that settles once all members have settled. If all have resolved, it resolves with <paramref name="promises"/> itself.
    /// Otherwise it is rejected with the first error, in the order of the members.
    /// </summary>
    public static IPromise<IPromise[]> When(params IPromise[] promises)
    {
        var result = new Deferred<IPromise[]> { DebugObject = promises };
        if (promises.Length == 0) return result.Resolve(promises);

        Action memberResolved = () => SettleJoin(result, promises);
        Action<Exception?> memberRejected = _ => SettleJoin(result, promises);
        foreach (var promise in promises) promise.Done(memberResolved).Fail(memberRejected);
        return result;
    }

    public static IPromise<IPromise[]> When(IEnumerable<IPromise> promises) => When(promises.ToArray());

    static void SettleJoin(Deferred<IPromise[]> result, IPromise[] members)
    {
        bool anyRejected = false;
        Exception? firstError = null;
        // Goes backwards, so that the error of the first rejected member remains.
        for (int i = members.Length - 1; i >= 0; i--)
        {
            if (members[i].IsPending()) return;
            if (!members[i].IsRejected()) continue;
            anyRejected = true;
            firstError = members[i].Error ?? firstError;
        }

        // The last two members may settle at the same moment on two threads.
        lock (result)
        {
            if (!result.IsPending()) return;
            if (anyRejected) result.Reject(firstError);
            else result.Resolve(members);
        }
    }

    protected void Register(Action<Deferred, Delegate> executor, Delegate callback)
    {
        if (state == Statuses.Pending)
        {
            lock (this)
            {
                if (state == Statuses.Pending)
                {
                    (allCallbacks ??= new(1)).Add(new(executor, callback));
                    return;
                }
            }
        }
        executor(this, callback);
    }

    protected void ThrowIfSettled()
    {
        if (state != Statuses.Pending) throw new InvalidOperationException("The promise has already been settled");
    }

    /// <summary>Changes the state before the callbacks run, so that callbacks that they add to this promise run at once.</summary>
    protected void Settle(Statuses outcome)
    {
        lock (this)
        {
            ThrowIfSettled();
            state = outcome;
            if (allCallbacks == null) return;
            foreach (var callback in allCallbacks) callback.Execute(this);
            allCallbacks = null;
        }
    }
}

/// <summary>The owner's side of a promise with a result.</summary>
public class Deferred<TResult> : Deferred, IPromise<TResult>
{
    static readonly Action<Deferred, Delegate> ExecuteResultCallback = (promise, callback) =>
    {
        if (promise.IsResolved()) ((Action<TResult>)callback)(((Deferred<TResult>)promise).Result);
    };

    public TResult Result { get; private set; } = default!;

    public IPromise<TResult> Done(Action<TResult> callback)
    {
        Register(ExecuteResultCallback, callback);
        return this;
    }

    public new IPromise<TResult> Fail(Action<Exception?> callback)
    {
        base.Fail(callback);
        return this;
    }

    public new IPromise<TResult> Always(Action callback)
    {
        base.Always(callback);
        return this;
    }

    public IPromise<TResult> Resolve(TResult result)
    {
        lock (this)
        {
            ThrowIfSettled();
            Result = result;
            Settle(Statuses.Resolved);
        }
        return this;
    }

    public new IPromise<TResult> Reject(Exception? error)
    {
        base.Reject(error);
        return this;
    }

    /// <summary>Not supported: this promise can't resolve without a result.</summary>
    public override IPromise Resolve() => throw new NotSupportedException("This promise needs a result: call Resolve(result)");
}
