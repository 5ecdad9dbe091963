namespace Vell.Engine.Tests.SoundSystem;

/// <summary>A sound system whose samples the test mixes itself. The initial delay of the limiter is skipped.</summary>
sealed class HandMixedSound : IDisposable
{
    const int Channels = 2;

    bool isDelaySkipped;

    public Sound Sound { get; } = new() { AdvancesWithFrames = false };

    public Voice Play(AudioClip clip, AudioMixerGroup? group = null, float delay = 0) => Sound.Play(clip, group, delay);
    public Voice? PlayOneShot(AudioClip clip) => Sound.PlayOneShot(clip);

    /// <summary>Ends a frame that lasted the given seconds, and returns the next <paramref name="count"/> samples of the left channel.</summary>
    public float[] NextSamples(int count, double seconds = 0)
    {
        Sound.Update(seconds);
        if (!isDelaySkipped) Sound.Mix(new float[Limiter.Delay * Channels]);
        isDelaySkipped = true;
        var samples = new float[count * Channels];
        Sound.Mix(samples);
        return samples.Where((_, i) => i % Channels == 0).ToArray();
    }

    public void Dispose() => Sound.Dispose();
}
