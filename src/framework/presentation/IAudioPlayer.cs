namespace Vell.Framework.Presentation;

/// <summary>What shared screens need of the game's sound.</summary>
public interface IAudioPlayer
{
    /// <summary>Plays the clip once. Without a group it goes where menus sound.</summary>
    void PlayClipWithGroup(AudioClip? clip, AudioMixerGroup? audioMixerGroup, float volume);
}
