namespace Vell.Engine.Tests.SoundSystem;

/// <summary>A sound system whose samples the test mixes itself. The initial delay of the limiter is skipped.</summary>
sealed class HandMixedSound : IDisposable
{
    bool begun;

    public Sound Sound { get; } = new() { AdvancesWithFrames = false };

    public Voice Play(AudioClip clip, AudioMixerGroup? group = null, float delay = 0) => Sound.Play(clip, group, delay);
    public Voice? PlayOneShot(AudioClip clip) => Sound.PlayOneShot(clip);

    /// <summary>Ends a frame that lasted the given seconds and returns the next samples of the left channel.</summary>
    public float[] Next(int count, double seconds = 0)
    {
        Sound.Update(seconds);
        if (!begun) Sound.Mix(new float[Limiter.Delay * 2]);
        begun = true;
        var samples = new float[count * 2];
        Sound.Mix(samples);
        return samples.Where((_, i) => i % 2 == 0).ToArray();
    }

    public void Dispose() => Sound.Dispose();
}
