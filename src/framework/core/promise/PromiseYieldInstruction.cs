namespace Kestra.Vantrel.Util.Promise;

/// <summary>Keeps a routine waiting until the promise settles either way.</summary>
public class PromiseYieldInstruction(IPromise p) : IWait
{
    public bool KeepWaiting => p.IsPending();
}
