using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Asks for a snapshot of the mixer as long as its object is there.</summary>
public sealed class MixerSnapshotConfig : Component
{
    [Authored] public int priority;
    [Authored] public AudioMixerSnapshot snapshot = null!;

    [Inject] readonly AudioManager audioManager = null!;

    SnapshotLens? lens;

    protected override void Activated()
    {
        LensUtilities.FlushLens(ref lens);
        lens = audioManager.CreateSnapshotLens(priority, snapshot);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
