using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>A request for a mixer snapshot. The highest priority wins.</summary>
public sealed class SnapshotLens : Lens
{
    public int Priority { get; private set; }
    public AudioMixerSnapshot? Snapshot { get; private set; }

    public void LoadLens(int priority, AudioMixerSnapshot? snapshot) => (Priority, Snapshot) = (priority, snapshot);
}
