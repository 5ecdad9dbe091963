namespace Vell.Engine;

/// <summary>
/// A named set of volumes that the mixer can change to as a whole. Its path is that of the mixer and its name: audio/MainMixer/Paused.
/// </summary>
public sealed class AudioMixerSnapshot : IResource<AudioMixerSnapshot>
{
    readonly AudioMixer mixer;

    internal AudioMixerSnapshot(AudioMixer mixer, string name, float[] volumes)
    {
        this.mixer = mixer;
        Name = name;
        Volumes = volumes;
    }

    public string Name { get; }

    /// <summary>The decibels to add to each group, in the order of the mixer's groups.</summary>
    internal float[] Volumes { get; }

    public static AudioMixerSnapshot? Load(Resources resources, string path)
    {
        int end = path.LastIndexOf('/');
        return end < 0 ? null : ((AudioMixer?)resources.ResolveReference(path[..end], typeof(AudioMixer)))?.FindSnapshot(path[(end + 1)..]);
    }

    /// <summary>Makes this the mixer's current snapshot. Its volumes are reached after this time.</summary>
    public void TransitionTo(float seconds) => mixer.TransitionTo(this, seconds);

    public override string ToString() => Name;
}
