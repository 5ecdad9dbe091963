using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>A list of lenses that lock something while at least one of them is active.</summary>
sealed class LockList
{
    readonly List<Lens> lenses = [];

    public bool IsLocked => lenses.Count > 0;
    public int Count => lenses.Count;

    public Lens Lock()
    {
        var lens = new LockLens(lenses);
        lenses.Add(lens);
        return lens;
    }

    /// <summary>Releases the lock without finishing the lenses.</summary>
    public void Forget() => lenses.Clear();

    // Overrides Dispose instead of registering a callback, which would cost more than the lens itself: each move creates and finishes dozens of these.
    sealed class LockLens(List<Lens> lenses) : Lens
    {
        protected override void Dispose(bool disposing)
        {
            if (!IsFinished) lenses.Remove(this);
            base.Dispose(disposing);
        }
    }
}
