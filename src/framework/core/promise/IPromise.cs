namespace Kestra.Vantrel.Util.Promise;

/// <summary>
/// An operation that may still be in progress. Callbacks run synchronously, in the order in which they were registered, on the thread that settles
/// the promise. On a settled promise they run at once. Only callbacks that match the outcome are called. An exception in a callback is thrown to the
/// code that settles the promise, and the callbacks after it are skipped.
/// </summary>
public interface IPromise
{
    IPromise Done(Action callback);

    /// <summary>The callback gets <see cref="Error"/>, which may be null.</summary>
    IPromise Fail(Action<Exception?> callback);

    IPromise Always(Action callback);

    /// <summary>
    /// Resolves once this promise and then <paramref name="nextPromise"/> have resolved. To start the next operation only when this one is done,
    /// use <see cref="IPromiseExtensions.Then(IPromise, Func{IPromise})"/>.
    /// </summary>
    IPromise Then(IPromise nextPromise);

    bool IsPending();
    bool IsResolved();
    bool IsRejected();

    Exception? Error { get; }

    /// <summary>Anything that helps to recognise this promise while debugging.</summary>
    object? DebugObject { get; set; }
}

/// <summary>A promise that yields a value when it resolves.</summary>
public interface IPromise<TResult> : IPromise
{
    IPromise<TResult> Done(Action<TResult> callback);
    new IPromise<TResult> Fail(Action<Exception?> callback);
    new IPromise<TResult> Always(Action callback);

    /// <summary>The default value until the promise has resolved.</summary>
    TResult Result { get; }
}
