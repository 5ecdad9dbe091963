/*
 * Holds the sound and music settings and turns them, together with the active mute requests, into
 * mixer volumes. Initialized loads the mixer and the preferences, then applies both volumes. The
 * toggles change a setting, save it and apply it, while mute lenses only override the volumes and
 * leave the settings alone. Snapshot lenses compete by priority, and the choice is made again
 * whenever one is requested or finished.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Applies the player's sound settings to the mixer, mutes it temporarily, and selects its snapshot.</summary>
public sealed class AudioManager : VantrelInitializableBehaviour
{
    const string backgroundMusicVolumeParam = "MusicVol";
    const string soundEffectVolumeParam = "SoundEffectVol";
    const string NormalSnapshot = "Normal";
    const float SnapshotSeconds = .1f;

    [Inject] PreferenceManager preferenceManager = null!;

    /// <summary>The active requests to mute everything.</summary>
    readonly List<Lens> MuteAudio = [];
    readonly LensManager<SnapshotLens> snapshotLenses = new();
    AudioMixer? mixer;
    /// <summary>
    /// Set by the toggles only, so loading the preferences doesn't cause them to be saved again.
    /// </summary>
    bool stateDirty;

    public bool SoundOn { get; private set; }
    public bool MusicOn { get; private set; }

    public void Load() => (SoundOn, MusicOn) = (preferenceManager.SoundOn, preferenceManager.MusicOn);

    public void UpdateMusic() => SetVolume(backgroundMusicVolumeParam, MusicOn);
    public void UpdateSound() => SetVolume(soundEffectVolumeParam, SoundOn);

    public void ToggleMusic()
    {
        stateDirty = true;
        MusicOn = !MusicOn;
        SaveChangesIfDirty();
        UpdateMusic();
    }

    public void ToggleSound()
    {
        stateDirty = true;
        SoundOn = !SoundOn;
        SaveChangesIfDirty();
        UpdateSound();
    }

    public void SaveChangesIfDirty()
    {
        if (!stateDirty) return;
        (preferenceManager.SoundOn, preferenceManager.MusicOn) = (SoundOn, MusicOn);
        preferenceManager.SavePreferences();
        stateDirty = false;
    }

    /// <summary>Mutes everything immediately, whatever the settings are, until the last of these lenses is finished.</summary>
    public Lens CreateMuteLens()
    {
        var lens = new Lens();
        MuteAudio.Add(lens);
        // The lens must be in the list by now, because SetVolume counts the list.
        UpdateBoth();
        lens.Always(() =>
        {
            // With two mute lenses, finishing one leaves a count of 1, so everything stays silent
            // until the other is finished too.
            MuteAudio.Remove(lens);
            UpdateBoth();
        });
        return lens;
    }

    public SnapshotLens CreateSnapshotLens(int priority, AudioMixerSnapshot? snapshot)
    {
        var lens = snapshotLenses.CreateLens();
        // The priority must be set before UpdateSnapshot compares the lenses.
        lens.LoadLens(priority, snapshot);
        UpdateSnapshot();
        lens.Always(UpdateSnapshot);
        return lens;
    }

    protected override void Initialized()
    {
        base.Initialized();
        mixer = World.Resources.TryLoad<AudioMixer>(AudioPlayer.audioMixerLocation);
        if (mixer != null) World.Sound.RegisterMixer(mixer);
        Load();
        // Volume changes have no effect while the mixer is null, so this also applies mutes that
        // were requested earlier.
        UpdateBoth();
    }

    void UpdateBoth()
    {
        UpdateMusic();
        UpdateSound();
    }

    /// <summary>
    /// Does nothing without a mixer. The setting must be on and no mute active for the normal
    /// level; otherwise the parameter is silenced.
    /// </summary>
    void SetVolume(string parameter, bool on) =>
        mixer?.SetVolume(parameter, on && MuteAudio.Count == 0 ? AudioPlayer.normalTarget : AudioMixerGroup.Silence);

    void UpdateSnapshot()
    {
        var winner = snapshotLenses.Winner(static lens => lens.Priority);
        // Without a request the mixer returns to the normal snapshot. A winning request whose
        // snapshot is null starts no transition, so the current snapshot stays.
        var target = winner == null ? mixer?.FindSnapshot(NormalSnapshot) : winner.Snapshot;
        target?.TransitionTo(SnapshotSeconds);
    }
}
