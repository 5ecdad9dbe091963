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
        var lens = new Lens();
        lenses.Add(lens);
        lens.Always(() => lenses.Remove(lens));
        return lens;
    }

    /// <summary>Opens the lock without finishing the lenses.</summary>
    public void Forget() => lenses.Clear();
}
