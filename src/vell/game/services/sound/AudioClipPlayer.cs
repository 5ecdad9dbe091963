namespace Vell.Game.Services;

/// <summary>Plays a clip when content asks for it.</summary>
public sealed class AudioClipPlayer : Component
{
    [Inject] AudioPlayer audioPlayer = null!;

    /// <summary>Not used: callers pass the group.</summary>
    [Authored] public CVXAudioClipType audioMixerGroup;

    public void PlayAudioClip(AudioClip clip, CVXAudioClipType group) => audioPlayer.PlayClip(clip, group, volume: 1);
}
