namespace Vell.Engine;

public static class Decibels
{
    /// <summary>The factor for a volume in decibels; -80 and below is silence.</summary>
    public static float ToGain(float decibels) => decibels <= AudioMixerGroup.Silence ? 0 : MathF.Pow(10, decibels / 20);

    public static float FromGain(float gain) => gain <= 0 ? AudioMixerGroup.Silence : Math.Max(AudioMixerGroup.Silence, 20 * MathF.Log10(gain));
}

/// <summary>Volumes move within about 10 ms, so that no change clicks.</summary>
static class Glide
{
    const float PerFrame = 1 / (.01f * Sound.SampleRate);

    public static float Next(float now, float target, int frames)
    {
        float reach = Math.Max(Math.Max(now, target), .1f) * frames * PerFrame;
        return now < target ? Math.Min(target, now + reach) : Math.Max(target, now - reach);
    }
}
