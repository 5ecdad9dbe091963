/*
 * Each activation requests a loop from AudioPlayer with the values set at that moment and keeps
 * its lens, which is flushed on deactivation or before a new request, so only one is held.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Plays a looping sound while its object is active.</summary>
public sealed class LoopingAudioConfig : Component
{
    [Authored] public AudioClip audioClip = null!;
    [Authored] public CVXAudioClipType audioMixerGroup;
    [Authored] public float vol = 1;

    [Inject] readonly AudioPlayer audioPlayer = null!;

    Lens? lens;

    protected override void Activated()
    {
        LensUtilities.FlushLens(ref lens);
        lens = audioPlayer.PlayLoopingClip(audioClip, audioMixerGroup, vol);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
