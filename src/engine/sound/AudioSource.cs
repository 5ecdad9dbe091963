namespace Vell.Engine;

/// <summary>A component that plays a clip, and any number of short ones over it. It stops when it is disabled or destroyed.</summary>
public sealed class AudioSource : Component
{
    readonly List<(Voice Voice, float Volume, float Pitch)> oneShots = [];

    /// <summary>The playback of <see cref="Clip"/>.</summary>
    Voice? main;
    float volume = 1, pitch = 1;
    bool loop;

    /// <summary>Changing it takes effect with the next <see cref="Play"/>.</summary>
    [Authored] public AudioClip? Clip { get; set; }

    /// <summary>The mixer group that it plays through; null for the master. Takes effect with the next sound.</summary>
    [Authored] public AudioMixerGroup? Group { get; set; }

    [Authored] public bool PlayOnEnable { get; set; }

    [Authored]
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            UpdateVoices();
        }
    }

    /// <summary>Speed and pitch together; 2 is an octave up.</summary>
    [Authored]
    public float Pitch
    {
        get => pitch;
        set
        {
            pitch = value;
            UpdateVoices();
        }
    }

    [Authored]
    public bool Loop
    {
        get => loop;
        set
        {
            loop = value;
            UpdateVoices();
        }
    }

    /// <summary>Whether something plays or waits for a delayed start. False while paused.</summary>
    public bool IsPlaying => main is { IsAlive: true, Paused: false } || oneShots.Exists(static s => s.Voice is { IsAlive: true, Paused: false });

    /// <summary>Plays <see cref="Clip"/> from its start.</summary>
    public void Play() => PlayDelayed(0);

    /// <summary>
    /// Plays the clip after a delay. Sources that start in the same frame count from the same sample: if this one is delayed by the length
    /// of another's clip, it follows that one without a gap.
    /// </summary>
    public void PlayDelayed(float seconds)
    {
        main?.Stop();
        main = null;
        if (Clip is null || !IsActiveAndEnabled) return;
        main = World.Sound.Play(Clip, Group, seconds);
        UpdateVoices();
    }

    /// <summary>Plays a clip once, over whatever else this source plays.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1, float pitch = 1)
    {
        if (clip is null || !IsActiveAndEnabled || World.Sound.PlayOneShot(clip, Group) is not { } voice) return;
        oneShots.RemoveAll(static s => !s.Voice.IsAlive);
        oneShots.Add((voice, volume, pitch));
        UpdateVoices();
    }

    public void Pause() => SetPaused(true);
    public void Resume() => SetPaused(false);

    public void Stop()
    {
        main?.Stop();
        main = null;
        foreach (var shot in oneShots) shot.Voice.Stop();
        oneShots.Clear();
    }

    protected override void Activated()
    {
        if (PlayOnEnable) Play();
    }

    protected override void Deactivated() => Stop();

    void SetPaused(bool paused)
    {
        if (main is not null) main.Paused = paused;
        foreach (var shot in oneShots) shot.Voice.Paused = paused;
    }

    void UpdateVoices()
    {
        if (main is not null) (main.Volume, main.Pitch, main.Loop) = (volume, pitch, loop);
        foreach (var shot in oneShots) (shot.Voice.Volume, shot.Voice.Pitch) = (volume * shot.Volume, pitch * shot.Pitch);
    }
}
