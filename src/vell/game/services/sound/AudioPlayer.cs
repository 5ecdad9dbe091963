using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Plays the game's sounds and music. To lower a volume temporarily, request a lens and set its value in decibels. The lowest value counts.</summary>
public sealed partial class AudioPlayer : VantrelInitializableBehaviour, IAudioPlayer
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

    /// <summary>The volume without any lens, in decibels.</summary>
    public const float normalTarget = 0;

    /// <summary>How fast volumes change when a lens is requested or finished, in decibels per second.</summary>
    public const float seVolChangeSpeed = 100;

    readonly Dictionary<AudioMixerGroup, AudioSource> audioSources = [];
    AudioSource soundEffectGameplayAudioSource = null!;

    /// <summary>For the less important sounds of a battle, such as those of the board.</summary>
    AudioSource soundEffectGameplayPassiveAudioSource = null!;
    AudioSource soundEffectMenuAudioSource = null!;
    AudioSource stingerAudioSource = null!;
    AudioMixer mixer = null!;
    FloatLens? passiveLevel;
    AudioClip? latestClip;
    int latestFrame;

    public LensManager<FloatLens> GameplayVolLensManager { get; } = new();
    public LensManager<FloatLens> MusicBackgroundVolLensManager { get; } = new();
    public LensManager<FloatLens> GameplayPassiveVolLensManager { get; } = new();
    public LensManager<Lens> MuteAllLensManager { get; } = new();

    /// <param name="pitch">2 is an octave higher, and takes half the time.</param>
    public void PlayClip(AudioClip? clip, CVXAudioClipType type, float volume, float pitch = 1)
    {
        Initialize();
        SourceOf(type)?.PlayOneShot(clip, volume, pitch);
    }

    /// <summary>Plays a clip with a slightly different pitch each time, so that it doesn't become tiring.</summary>
    /// <param name="variation">The largest difference, as a fraction of the usual speed.</param>
    public void PlayVaried(AudioClip? clip, CVXAudioClipType type, float volume, float variation) =>
        PlayClip(clip, type, volume, 1 + World.Random.Range(-variation, variation));

    /// <summary>Plays a clip, unless the previous call in the same frame requested the same one.</summary>
    public void PlayOnce(AudioClip? clip, CVXAudioClipType type, float volume)
    {
        if (clip == latestClip && World.Time.FrameCount == latestFrame) return;
        (latestClip, latestFrame) = (clip, World.Time.FrameCount);
        PlayClip(clip, type, volume);
    }

    public void PlayClipWithGroup(AudioClip? clip, AudioMixerGroup? audioMixerGroup, float volume)
    {
        Initialize();
        var source = soundEffectMenuAudioSource;
        if (audioMixerGroup != null && !audioSources.TryGetValue(audioMixerGroup, out source))
            audioSources.Add(audioMixerGroup, source = AddSource(audioMixerGroup));
        source.PlayOneShot(clip, volume);
    }

    /// <summary>Plays a clip in a loop until the lens is finished.</summary>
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

    /// <summary>Mutes the music and all battle sounds until the lens is finished.</summary>
    public Lens MuteAll() =>
        Mute(MuteAllLensManager.CreateLens(), [RequestGameplayVolLens(), RequestBackgroudMusicVolLens(), RequestGameplayPassiveVolLens()]);

    /// <summary>
    /// Mutes all battle sounds, but not the music, until the lens is finished. Needed during a pause, which doesn't stop the alarm for low health and
    /// other loops.
    /// </summary>
    public Lens MuteBattle() => Mute(new(), [RequestGameplayVolLens(), RequestGameplayPassiveVolLens()]);

    public FloatLens RequestGameplayVolLens() => GameplayVolLensManager.CreateLens();
    public FloatLens RequestGameplayPassiveVolLens() => GameplayPassiveVolLensManager.CreateLens();
    public FloatLens RequestBackgroudMusicVolLens() => MusicBackgroundVolLensManager.CreateLens();

    /// <summary>Sets the volume of passive gameplay sounds for good. Battles call this, and the volume stays in force after them.</summary>
    public void SetPassiveVolume(float decibels) => (passiveLevel ??= RequestGameplayPassiveVolLens()).Value = decibels;

    public void PlayButtonBeep()
    {
        if (World.Resources.TryLoad<AudioClip>(buttonBeepAudioLocation) is { } beep) PlayClip(beep, CVXAudioClipType.Menu, volume: 1);
        else Snitch.LogWarning($"Interface Beep not found at {buttonBeepAudioLocation}");
    }

    protected override void Initialized()
    {
        base.Initialized();
        mixer = World.Resources.Load<AudioMixer>(audioMixerLocation);
        World.Sound.RegisterMixer(mixer);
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
        if (!IsInitialized) return;
        VolumeControl.Of(mixer).Advance(this, mixer, World.Time.UnscaledDelta);
        UpdateInterludeFade(World.Time.UnscaledDelta);
    }

    protected override void Destroyed()
    {
        if (IsInitialized) VolumeControl.Of(mixer).Remove(this);
    }

    /// <summary>Silences the given volumes until <paramref name="mute"/> is finished, and returns that lens.</summary>
    static Lens Mute(Lens mute, List<FloatLens> volumes)
    {
        foreach (var volume in volumes) volume.Value = AudioMixerGroup.Silence;
        mute.Always(() => volumes.FlushLenses());
        return mute;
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
}
