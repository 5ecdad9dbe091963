namespace Vell.Engine;

/// <summary>A bus that sounds are sent to. Its volume adds to those of the groups above it, in decibels.</summary>
public sealed class AudioMixerGroup
{
    /// <summary>At this volume and below nothing is heard.</summary>
    public const float Silence = -80;

    internal const float Loudest = 20;

    internal readonly float[] Samples = new float[Sound.Block * 2];
    internal float Target = 1;
    internal float Gain = 1;
    internal bool Settled;

    internal AudioMixerGroup(AudioMixer mixer, string name, AudioMixerGroup? parent, float ownVolume)
    {
        Mixer = mixer;
        Name = name;
        Parent = parent;
        OwnVolume = ownVolume;
    }

    public AudioMixer Mixer { get; }
    public string Name { get; }
    public AudioMixerGroup? Parent { get; }

    /// <summary>The authored volume, before what settings, ducking and snapshots add.</summary>
    public float OwnVolume { get; }

    /// <summary>The exposed parameter's value.</summary>
    public float Volume { get; internal set; }

    /// <summary>The highest recent peak after this group's volume, 1 being full scale; it falls off slowly, for meters.</summary>
    public float Level { get; private set; }

    internal float SnapshotVolume { get; set; }

    internal void UpdateTarget() =>
        Target = Volume <= Silence || SnapshotVolume <= Silence ? 0 : Decibels.ToGain(OwnVolume + Volume + SnapshotVolume);

    internal void Clear(int frames) => Samples.AsSpan(0, frames * 2).Clear();

    /// <summary>Applies the volume, gliding where it changed, and adds the result to the group above.</summary>
    internal void Finish(int frames, AudioMixerGroup? above)
    {
        // What was never heard needs no glide.
        if (!Settled) Gain = Target;
        Settled = true;

        float next = Glide.Next(Gain, Target, frames), step = (next - Gain) / frames, gain = Gain, peak = 0;
        for (int i = 0; i < frames * 2; i += 2)
        {
            gain += step;
            float left = Samples[i] *= gain, right = Samples[i + 1] *= gain;
            peak = Math.Max(peak, Math.Max(Math.Abs(left), Math.Abs(right)));
        }
        Gain = next;
        Level = Math.Max(peak, Level * MathF.Exp(-frames / (.25f * Sound.SampleRate)));
        if (above is null || peak == 0) return;
        for (int i = 0; i < frames * 2; i++) above.Samples[i] += Samples[i];
    }

    public override string ToString() => Name;
}
