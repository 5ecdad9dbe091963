namespace Vell.Engine.Tests.SoundSystem;

/// <summary>A sound whose samples are pulled by the test, with the limiter's delay taken off.</summary>
sealed class HandMixedSound : IDisposable
{
    bool begun;

    public Sound Sound { get; } = new() { MovesWithFrames = false };

    public Voice Play(AudioClip clip, AudioMixerGroup? group = null, float delay = 0) => Sound.Play(clip, group, delay);
    public Voice? PlayOneShot(AudioClip clip) => Sound.PlayOneShot(clip);

    /// <summary>Ends a frame of the given length and returns the left channel of what follows.</summary>
    public float[] Next(int frames, double seconds = 0)
    {
        Sound.Update(seconds);
        if (!begun) Sound.Mix(new float[Limiter.Delay * 2]);
        begun = true;
        var samples = new float[frames * 2];
        Sound.Mix(samples);
        return samples.Where((_, i) => i % 2 == 0).ToArray();
    }

    public void Dispose() => Sound.Dispose();
}
