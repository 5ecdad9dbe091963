namespace Vell.Game.Services;

/// <summary>Lets content play a clip.</summary>
public sealed class AudioClipPlayer : Component
{
    [Inject] AudioPlayer audioPlayer = null!;

    [Authored] public CVXAudioClipType audioMixerGroup;

    public void PlayAudioClip(AudioClip clip, CVXAudioClipType group) => audioPlayer.PlayClip(clip, group, 1);
}
