namespace Kestra.Vantrel.Util.Promise;

/// <summary>Lets a coroutine wait until the promise has settled.</summary>
public class PromiseYieldInstruction(IPromise p) : IWait
{
    public bool KeepWaiting => p.IsPending();
}
