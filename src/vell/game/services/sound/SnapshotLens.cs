using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>A wish for a mixer snapshot; the highest priority wins.</summary>
public sealed class SnapshotLens : Lens
{
    public int Priority { get; private set; }
    public AudioMixerSnapshot? Snapshot { get; private set; }

    public void LoadLens(int priority, AudioMixerSnapshot? snapshot) => (Priority, Snapshot) = (priority, snapshot);
}
