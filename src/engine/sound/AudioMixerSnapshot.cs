namespace Vell.Engine;

/// <summary>Named volumes that the mixer can move to as a whole.</summary>
public sealed class AudioMixerSnapshot
{
    readonly AudioMixer mixer;

    internal AudioMixerSnapshot(AudioMixer mixer, string name, float[] volumes)
    {
        this.mixer = mixer;
        Name = name;
        Volumes = volumes;
    }

    public string Name { get; }
    internal float[] Volumes { get; }

    public void TransitionTo(float seconds) => mixer.TransitionTo(this, seconds);

    public override string ToString() => Name;
}
