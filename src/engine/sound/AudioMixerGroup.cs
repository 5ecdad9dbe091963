namespace Vell.Engine;

/// <summary>A bus that sounds are sent to. Its volume is added to those of its parents, in decibels.</summary>
public sealed class AudioMixerGroup
{
    /// <summary>At this volume in decibels and below, nothing is audible.</summary>
    public const float Silence = -80;

    /// <summary>In decibels.</summary>
    internal const float MaxVolume = 20;

    /// <summary>The time in which <see cref="Level"/> falls to about a third, in seconds.</summary>
    const float LevelFallTime = .25f;

    /// <summary>The sum of the sounds sent to the group, for the block that is being mixed. Each audio frame has a left and a right sample.</summary>
    internal readonly float[] Samples = new float[Sound.Block * 2];

    /// <summary>The factor that the volume gradually changes to.</summary>
    internal float Target = 1;

    /// <summary>The current volume as a factor.</summary>
    internal float Gain = 1;

    /// <summary>Whether the group has been mixed before.</summary>
    bool hasBegun;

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

    /// <summary>The authored volume in decibels, to which settings, ducking and snapshots are added.</summary>
    public float OwnVolume { get; }

    /// <summary>The volume that code sets through <see cref="AudioMixer.SetVolume"/>, in decibels.</summary>
    public float Volume { get; internal set; }

    /// <summary>The highest recent peak after this group's volume, where 1 is full scale. It falls off slowly, for level meters.</summary>
    public float Level { get; private set; }

    internal float SnapshotVolume { get; set; }

    internal void UpdateTarget() =>
        Target = Volume <= Silence || SnapshotVolume <= Silence ? 0 : Decibels.ToGain(OwnVolume + Volume + SnapshotVolume);

    internal void Clear(int frames) => Samples.AsSpan(0, frames * 2).Clear();

    /// <summary>Applies the volume, gradually if it has changed, and adds the result to the output, if there is one.</summary>
    internal void Finish(int frames, AudioMixerGroup? output)
    {
        // Nothing has been audible yet, so the first volume applies at once.
        if (!hasBegun) Gain = Target;
        hasBegun = true;

        float next = Glide.Next(Gain, Target, frames), step = (next - Gain) / frames, gain = Gain, peak = 0;
        for (int i = 0; i < frames * 2; i += 2)
        {
            gain += step;
            float left = Samples[i] *= gain, right = Samples[i + 1] *= gain;
            peak = Math.Max(peak, Math.Max(Math.Abs(left), Math.Abs(right)));
        }
        Gain = next;
        Level = Math.Max(peak, Level * MathF.Exp(-frames / (LevelFallTime * Sound.SampleRate)));
        if (output is null || peak == 0) return;
        for (int i = 0; i < frames * 2; i++) output.Samples[i] += Samples[i];
    }

    public override string ToString() => Name;
}
