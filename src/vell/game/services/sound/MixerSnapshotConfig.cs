/*
 * Holds one snapshot lens of AudioManager from activation to deactivation. The priority and
 * snapshot are read on activation, so later changes to them count only from the next one.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Requests a snapshot of the mixer while its object is active.</summary>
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
