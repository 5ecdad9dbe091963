using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

public sealed partial class AudioPlayer
{
    /// <summary>How fast music fades out, as a fraction of the full volume per second.</summary>
    public const float musicVolChangeSpeed = .8f;

    /// <summary>How fast music fades out for an interlude and in again afterwards, as a fraction of the full volume per second: each takes 0.3 seconds.</summary>
    const float InterludeSpeed = 1 / .3f;

    /// <summary>How much quieter the music is while a stinger plays, in decibels.</summary>
    const float DuckedMusicVolume = -8;

    /// <summary>Plays the intro.</summary>
    AudioSource? starterMusicAudioSource;

    /// <summary>Plays the loop after the intro.</summary>
    AudioSource? currentMusicAudioSource;
    AudioClip? currentBackgroundMusicClip;
    Lens? interlude, announcement;

    float musicVolume = 1;
    bool isMusicPaused;

    public bool IsMusicPlaying => currentMusicAudioSource.IsAlive() && currentMusicAudioSource.IsPlaying;
    public AudioClip? MusicClip => currentMusicAudioSource.IsAlive() ? currentMusicAudioSource.Clip : null;

    /// <summary>An announced interlude doesn't count while the game is paused, because pauses have music.</summary>
    bool IsInterlude => !interlude.IsNullOrFinished() || !announcement.IsNullOrFinished() && World.Time.Scale > 0;

    /// <summary>
    /// Plays the intro once, and then the loop without a gap. If the same loop is playing already, it just continues. Other
    /// music fades out while the new music starts.
    /// </summary>
    public void PlayMusic(AudioClip? introClip, AudioClip? loopClip, bool looping)
    {
        Initialize();
        if (currentMusicAudioSource.IsAlive())
        {
            if (currentBackgroundMusicClip == loopClip) return;
            float speed = IsInterlude ? InterludeSpeed : musicVolChangeSpeed;
            StartRoutine(FadeOut(currentMusicAudioSource, speed));
            StartRoutine(FadeOut(starterMusicAudioSource!, speed));
        }
        currentBackgroundMusicClip = loopClip;
        starterMusicAudioSource = AddMusic(introClip);
        currentMusicAudioSource = AddMusic(loopClip);

        starterMusicAudioSource.Play();
        currentMusicAudioSource.Loop = looping;
        currentMusicAudioSource.PlayDelayed(introClip?.Length ?? 0);

        // During an interlude the new music is paused, so that it starts with its first note afterwards.
        musicVolume = 1;
        SetMusicPaused(IsInterlude);
    }

    /// <summary>
    /// Plays music once, while the current music pauses and later continues from the same position. Finishing the lens ends the interlude early. A
    /// new interlude replaces the previous one.
    /// </summary>
    public Lens PlayInterlude(AudioClip clip)
    {
        Initialize();
        interlude?.Finish();
        announcement?.Finish();
        interlude = new();
        // Music that was started during the previous interlude is still paused, at full volume. Makes it fade in later, because the player may leave
        // soon and hear it only briefly.
        if (isMusicPaused) musicVolume = 0;
        StartRoutine(Play(AddMusic(clip), interlude));
        return interlude;
    }

    /// <summary>
    /// Announces that another interlude follows soon, so that the music doesn't come back only to break off again. Finishing the lens cancels this.
    /// </summary>
    public Lens AnnounceInterlude() => announcement = new();

    /// <summary>Plays a stinger, the short clip of a great moment, and lowers the music until the clip ends.</summary>
    public void PlayStinger(AudioClip? clip, CVXAudioClipType type)
    {
        if (clip == null) return;
        PlayClip(clip, type, volume: 1);
        StartRoutine(DuckMusic(clip.Length));
    }

    AudioSource AddMusic(AudioClip? clip)
    {
        var source = AddSource(mixer.FindGroup(musicBackgroundGroupName));
        source.Clip = clip;
        return source;
    }

    IEnumerator Play(AudioSource source, Lens lens)
    {
        source.Play();
        while (!lens.IsFinished && source.IsPlaying) yield return null;
        lens.Finish();
        yield return FadeOut(source, InterludeSpeed);
    }

    /// <summary>Fades the music out for an interlude, pauses it, and fades it in again afterwards.</summary>
    void UpdateInterludeFade(float seconds)
    {
        // Nothing changes while the music is paused for an interlude, or while it plays at full volume without one.
        if (IsInterlude == isMusicPaused && (isMusicPaused || musicVolume == 1) || !currentMusicAudioSource.IsAlive()) return;
        if (isMusicPaused) SetMusicPaused(false);
        float step = InterludeSpeed * seconds;
        musicVolume = IsInterlude ? Math.Max(0, musicVolume - step) : Math.Min(1, musicVolume + step);
        starterMusicAudioSource!.Volume = currentMusicAudioSource.Volume = musicVolume;
        if (musicVolume == 0) SetMusicPaused(true);
    }

    void SetMusicPaused(bool paused)
    {
        isMusicPaused = paused;
        foreach (var source in (ReadOnlySpan<AudioSource>)[starterMusicAudioSource!, currentMusicAudioSource!])
        {
            if (paused) source.Pause();
            else source.Resume();
        }
    }

    IEnumerator DuckMusic(float seconds)
    {
        using var musicLens = RequestBackgroudMusicVolLens();
        musicLens.Value = DuckedMusicVolume;
        yield return new WaitRealSeconds(seconds);
    }

    IEnumerator FadeOut(AudioSource source, float speed)
    {
        while (source.IsAlive() && source.Volume > 0)
        {
            source.Volume -= speed * World.Time.UnscaledDelta;
            yield return null;
        }
        source.Destroy();
    }
}
