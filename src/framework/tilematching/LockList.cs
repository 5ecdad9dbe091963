using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The lenses that switch something off while at least one of them lives.</summary>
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

    /// <summary>Opens the lock without finishing the lenses.</summary>
    public void Forget() => lenses.Clear();

    // Tiles take and give back dozens of these with each move: a callback for each would cost more than the lens.
    sealed class LockLens(List<Lens> lenses) : Lens
    {
        protected override void Dispose(bool disposing)
        {
            if (!IsFinished) lenses.Remove(this);
            base.Dispose(disposing);
        }
    }
}
