using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util.Lenses;

public class Lens : IDestructibleLens
{
    readonly Deferred d = new();

    public bool IsFinished => !d.IsPending();

    /// <summary>Resolves when the lens finishes.</summary>
    public IPromise Promise => d;

    public void Always(Action callback) => d.Always(callback);

    public virtual void Finish() => Dispose();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing && d.IsPending()) d.Resolve();
    }
}
