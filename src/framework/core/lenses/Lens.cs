/*
 * Keeps its whole state in one deferred, which Finish and Dispose both resolve through
 * Dispose(bool).
 */
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util.Lenses;

/// <inheritdoc cref="ILens"/>
public class Lens : IDestructibleLens
{
    readonly Deferred deferred = new();

    public bool IsFinished => !deferred.IsPending();

    /// <summary>Resolves when the lens finishes.</summary>
    public IPromise Promise => deferred;

    public void Always(Action callback) => deferred.Always(callback);

    public virtual void Finish() => Dispose();

    public void Dispose()
    {
        Dispose(disposing: true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        // Only the first call resolves the deferred; later ones find it no longer pending and do
        // nothing.
        if (disposing && deferred.IsPending()) deferred.Resolve();
    }
}
