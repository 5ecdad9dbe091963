using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.App;

/// <summary>
/// Plays the game's sounds and music. Whoever wants something quieter for a while holds a lens with a volume in decibels; the lowest one
/// counts.
/// </summary>
public sealed class AudioPlayer : VantrelInitializableBehaviour, IAudioPlayer
{
    public const string audioMixerLocation = "Audio/MainMixer";
    public const string soundEffectMenuMixerGroupName = "Menu";
    public const string soundEffectGameplayMixerGroupName = "Gameplay";
    public const string soundEffectGameplayPassiveGroupName = "GameplayPassive";
    public const string musicBackgroundGroupName = "BackgroundMusic";
    public const string musicStingerGroupName = "Stinger";
    public const string buttonBeepAudioLocation = "Audio/Sound/UI Generic Button Press";
    public const string gameplayVolumeName = "GameplayVol";
    public const string gameplayPassiveVolumeName = "GameplayPassiveVol";
    public const string backgroundMusicName = "BackgroundMusicVol";

    /// <summary>Decibels without any lens.</summary>
    public const float normalTarget = 0;

    /// <summary>Decibels a second.</summary>
    public const float seVolChangeSpeed = 100;

    /// <summary>Share of the full volume a second, for music that fades out.</summary>
    public const float musicVolChangeSpeed = .8f;

    /// <summary>Decibels by which the music makes way for a great moment.</summary>
    const float MusicUnderMoments = -8;

    readonly Dictionary<AudioMixerGroup, AudioSource> audioSources = [];
    AudioSource soundEffectGameplayAudioSource = null!;
    AudioSource soundEffectGameplayPassiveAudioSource = null!;
    AudioSource soundEffectMenuAudioSource = null!;
    AudioSource stingerAudioSource = null!;
    AudioSource? starterMusicAudioSource;
    AudioSource? currentMusicAudioSource;
    AudioClip? currentBackgroundMusicClip;
    AudioMixer mixer = null!;

    public LensManager<FloatLens> GameplayVolLensManager { get; } = new();
    public LensManager<FloatLens> MusicBackgroundVolLensManager { get; } = new();
    public LensManager<FloatLens> GameplayPassiveVolLensManager { get; } = new();
    public LensManager<Lens> MuteAllLensManager { get; } = new();

    public bool IsMusicPlaying => currentMusicAudioSource.IsAlive() && currentMusicAudioSource.IsPlaying;
    public AudioClip? MusicClip => currentMusicAudioSource.IsAlive() ? currentMusicAudioSource.Clip : null;

    /// <param name="pitch">2 is an octave up, in half the time.</param>
    public void PlayClip(AudioClip? clip, CVXAudioClipType type, float volume, float pitch = 1)
    {
        Initialize();
        SourceOf(type)?.PlayOneShot(clip, volume, pitch);
    }

    /// <summary>Plays a clip a little higher or lower each time, so that it does not tire.</summary>
    /// <param name="variation">The largest difference, as a part of the usual speed.</param>
    public void PlayVaried(AudioClip? clip, CVXAudioClipType type, float volume, float variation) =>
        PlayClip(clip, type, volume, 1 + World.Random.Range(-variation, variation));

    /// <summary>Plays the clip of a great moment; until it is through, the music makes way for it.</summary>
    public void PlayMoment(AudioClip? clip, CVXAudioClipType type)
    {
        if (clip == null) return;
        PlayClip(clip, type, 1);
        StartRoutine(HoldMusicBack(clip.Length));
    }

    public void PlayClipWithGroup(AudioClip? clip, AudioMixerGroup? audioMixerGroup, float volume)
    {
        Initialize();
        var source = soundEffectMenuAudioSource;
        if (audioMixerGroup != null && !audioSources.TryGetValue(audioMixerGroup, out source))
            audioSources.Add(audioMixerGroup, source = AddSource(audioMixerGroup));
        source.PlayOneShot(clip, volume);
    }

    /// <summary>Finishing the lens ends the sound.</summary>
    public Lens PlayLoopingClip(AudioClip? clip, CVXAudioClipType type, float volume)
    {
        Initialize();
        var source = AddSource(SourceOf(type)?.Group);
        (source.Clip, source.Loop, source.Volume) = (clip, true, volume);
        source.Play();
        var lens = new Lens();
        lens.Always(() =>
        {
            source.Stop();
            source.Destroy();
        });
        return lens;
    }

    /// <summary>
    /// The loop begins exactly where the intro ends. Music with the same loop goes on as it is; other music fades out while the new one
    /// begins.
    /// </summary>
    public void PlayMusic(AudioClip? introClip, AudioClip? loopClip, bool looping)
    {
        Initialize();
        if (currentMusicAudioSource.IsAlive())
        {
            if (currentBackgroundMusicClip == loopClip) return;
            StartRoutine(FadeOut(currentMusicAudioSource));
            StartRoutine(FadeOut(starterMusicAudioSource!));
        }
        currentBackgroundMusicClip = loopClip;
        var group = mixer.FindGroup(musicBackgroundGroupName);
        starterMusicAudioSource = AddSource(group);
        currentMusicAudioSource = AddSource(group);

        starterMusicAudioSource.Clip = introClip;
        starterMusicAudioSource.Play();
        (currentMusicAudioSource.Clip, currentMusicAudioSource.Loop) = (loopClip, looping);
        currentMusicAudioSource.PlayDelayed(introClip?.Length ?? 0);
    }

    /// <summary>Silence until the lens is finished.</summary>
    public Lens MuteAll()
    {
        List<FloatLens> lenses = [RequestGameplayVolLens(), RequestBackgroudMusicVolLens(), RequestGameplayPassiveVolLens()];
        foreach (var lens in lenses) lens.Value = AudioMixerGroup.Silence;
        var mute = MuteAllLensManager.CreateLens();
        mute.Always(() => lenses.FlushLenses());
        return mute;
    }

    public FloatLens RequestGameplayVolLens() => GameplayVolLensManager.CreateLens();
    public FloatLens RequestGameplayPassiveVolLens() => GameplayPassiveVolLensManager.CreateLens();
    public FloatLens RequestBackgroudMusicVolLens() => MusicBackgroundVolLensManager.CreateLens();

    public void PlayButtonBeep()
    {
        if (World.Resources.TryLoad<AudioClip>(buttonBeepAudioLocation) is { } beep) PlayClip(beep, CVXAudioClipType.Menu, 1);
        else Snitch.LogWarning($"Interface Beep not found at {buttonBeepAudioLocation}");
    }

    protected override void Initialized()
    {
        base.Initialized();
        mixer = World.Resources.Load<AudioMixer>(audioMixerLocation);
        World.Sound.Use(mixer);
        VolumeControl.Of(mixer).Add(this);
        soundEffectGameplayAudioSource = AddSource(mixer.FindGroup(soundEffectGameplayMixerGroupName));
        soundEffectGameplayPassiveAudioSource = AddSource(mixer.FindGroup(soundEffectGameplayPassiveGroupName));
        soundEffectMenuAudioSource = AddSource(mixer.FindGroup(soundEffectMenuMixerGroupName));
        stingerAudioSource = AddSource(mixer.FindGroup(musicStingerGroupName));
        starterMusicAudioSource = AddSource(mixer.FindGroup(musicBackgroundGroupName));
        currentMusicAudioSource = AddSource(mixer.FindGroup(musicBackgroundGroupName));
    }

    protected override void Frame()
    {
        if (IsInitialized) VolumeControl.Of(mixer).Advance(this, mixer, World.Time.UnscaledDelta);
    }

    protected override void Destroyed()
    {
        if (IsInitialized) VolumeControl.Of(mixer).Remove(this);
    }

    AudioSource AddSource(AudioMixerGroup? group) => Object.Add<AudioSource>(source => source.Group = group);

    AudioSource? SourceOf(CVXAudioClipType type) => type switch
    {
        CVXAudioClipType.Gameplay => soundEffectGameplayAudioSource,
        CVXAudioClipType.Menu => soundEffectMenuAudioSource,
        CVXAudioClipType.Stinger => stingerAudioSource,
        CVXAudioClipType.GameplayPassive => soundEffectGameplayPassiveAudioSource,
        _ => null,
    };

    IEnumerator HoldMusicBack(float seconds)
    {
        using var quiet = RequestBackgroudMusicVolLens();
        quiet.Value = MusicUnderMoments;
        yield return new WaitRealSeconds(seconds);
    }

    IEnumerator FadeOut(AudioSource source)
    {
        while (source.IsAlive() && source.Volume > 0)
        {
            source.Volume -= musicVolChangeSpeed * World.Time.UnscaledDelta;
            yield return null;
        }
        source.Destroy();
    }
}
