namespace Vell.Game.Services;

/// <summary>Lets content play clips through an audio source of its own.</summary>
public sealed class SimpleSoundEffectPlayer : Component
{
    [Authored] public AudioSource? audioSource;

    public void PlaySoundEffect(AudioClip clip)
    {
        if (audioSource.IsAlive()) audioSource.PlayOneShot(clip);
    }
}
