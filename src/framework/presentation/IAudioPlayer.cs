namespace Vell.Framework.Presentation;

/// <summary>The sound functions that shared screens need.</summary>
public interface IAudioPlayer
{
    /// <summary>Plays the clip once. If the group is null, the group for menu sounds is used.</summary>
    void PlayClipWithGroup(AudioClip? clip, AudioMixerGroup? audioMixerGroup, float volume);
}
