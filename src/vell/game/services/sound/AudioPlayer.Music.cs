using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

public sealed partial class AudioPlayer
{
    /// <summary>Share of the full volume a second, for music that fades out.</summary>
    public const float musicVolChangeSpeed = .8f;

    /// <summary>The same, where other music takes over for a while.</summary>
    const float InterludeSpeed = 1 / .3f;

    /// <summary>Decibels by which the music makes way for a great moment.</summary>
    const float DuckedMusicVolume = -8;

    AudioSource? starterMusicAudioSource;
    AudioSource? currentMusicAudioSource;
    AudioClip? currentBackgroundMusicClip;
    Lens? interlude, announcement;

    float musicVolume = 1;
    bool isMusicPaused;

    public bool IsMusicPlaying => currentMusicAudioSource.IsAlive() && currentMusicAudioSource.IsPlaying;
    public AudioClip? MusicClip => currentMusicAudioSource.IsAlive() ? currentMusicAudioSource.Clip : null;

    /// <summary>While the game stands still, nothing that is announced comes: a pause has music.</summary>
    bool IsInterlude => !interlude.IsNullOrFinished() || !announcement.IsNullOrFinished() && World.Time.Scale > 0;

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

        // It waits for the end of an interlude, to begin with its first note then.
        musicVolume = 1;
        SetMusicPaused(IsInterlude);
    }

    /// <summary>
    /// Plays music once in the place of the other, which goes on afterwards from where it was. Finishing the lens ends it early; a later
    /// interlude takes the place of an earlier one.
    /// </summary>
    public Lens PlayInterlude(AudioClip clip)
    {
        Initialize();
        interlude?.Finish();
        announcement?.Finish();
        interlude = new();
        // What waits since the interlude before begins softly: it may not be heard for long, if the player leaves.
        if (isMusicPaused) musicVolume = 0;
        StartRoutine(Play(AddMusic(clip), interlude));
        return interlude;
    }

    /// <summary>
    /// Another interlude follows soon: the music doesn't come back before it, only to break off. Finishing the lens calls that off.
    /// </summary>
    public Lens AnnounceInterlude() => announcement = new();

    /// <summary>Plays the clip of a great moment; until it is through, the music makes way for it.</summary>
    public void PlayStinger(AudioClip? clip, CVXAudioClipType type)
    {
        if (clip == null) return;
        PlayClip(clip, type, 1);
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

    /// <summary>Music fades out for an interlude, holds its place and fades in again.</summary>
    void UpdateInterludeFade(float seconds)
    {
        if (IsInterlude == isMusicPaused && (isMusicPaused || musicVolume == 1) || !currentMusicAudioSource.IsAlive()) return;
        if (isMusicPaused) SetMusicPaused(false);
        float step = InterludeSpeed * seconds;
        musicVolume = IsInterlude ? Math.Max(0, musicVolume - step) : Math.Min(1, musicVolume + step);
        starterMusicAudioSource!.Volume = currentMusicAudioSource.Volume = musicVolume;
        if (musicVolume == 0) SetMusicPaused(true);
    }

    void SetMusicPaused(bool hold)
    {
        isMusicPaused = hold;
        foreach (var source in (ReadOnlySpan<AudioSource>)[starterMusicAudioSource!, currentMusicAudioSource!])
        {
            if (hold) source.Pause();
            else source.Resume();
        }
    }

    IEnumerator DuckMusic(float seconds)
    {
        using var quiet = RequestBackgroudMusicVolLens();
        quiet.Value = DuckedMusicVolume;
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
