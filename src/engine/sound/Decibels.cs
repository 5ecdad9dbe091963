namespace Vell.Engine;

public static class Decibels
{
    /// <summary>Converts a volume in decibels to a factor. -80 and below is silence.</summary>
    public static float ToGain(float decibels) => decibels <= AudioMixerGroup.Silence ? 0 : MathF.Pow(10, decibels / 20);

    public static float FromGain(float gain) => gain <= 0 ? AudioMixerGroup.Silence : Math.Max(AudioMixerGroup.Silence, 20 * MathF.Log10(gain));
}

/// <summary>A gradual change of volumes, within about 10 ms, so that no change clicks.</summary>
static class Glide
{
    const float ChangePerFrame = 1 / (.01f * Sound.SampleRate);

    /// <summary>Returns the volume after this many audio frames, as a factor.</summary>
    public static float Next(float current, float target, int frames)
    {
        // Loud volumes change faster than quiet ones. The minimum keeps changes between very low volumes short.
        float maxChange = Math.Max(Math.Max(current, target), .1f) * frames * ChangePerFrame;
        return current < target ? Math.Min(target, current + maxChange) : Math.Max(target, current - maxChange);
    }
}
