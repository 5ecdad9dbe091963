/*
 * Checks how the audio manager turns stored preferences and lenses into the state of the mixer:
 * the volumes of music and sound, and the active snapshot. The constructor binds preferences that
 * are saved in a temporary folder, creates the manager and loads the mixer that the tests read.
 * OpenSave can be called again on the same folder to see what was really written.
 */
using Vell.Framework.Data;
using Vell.Framework.SaveLoad;
using Vell.Game.Services;

namespace Vell.Tests.Services;

public sealed class AudioManagerTests : IDisposable
{
    readonly TestWorld test = new();
    readonly string folder = Directory.CreateTempSubdirectory("vell-audio-").FullName;
    readonly AudioManager manager;
    readonly AudioMixer mixer;

    public AudioManagerTests()
    {
        test.Scene.Container.Bind<PreferenceManager>().ToMethod(_ => new(new(OpenSave()))).Single();
        manager = test.Scene.Container.Instantiator.Create<AudioManager>();
        test.Step();
        mixer = test.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
    }

    public void Dispose()
    {
        test.Dispose();
        // Writes may still be pending, and they need the folder, so they are completed before it
        // is deleted.
        RedundantSaveFileManager.CompleteWrites(new VellSaveStackConfigMapper(folder).SaveFilePath);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Music_and_sound_settings_are_stored_and_take_effect_once_no_lens_mutes_the_game()
    {
        Assert.Equal((0f, 0f), Volumes);

        var firstMuteLens = manager.CreateMuteLens();
        var secondMuteLens = manager.CreateMuteLens();
        manager.ToggleMusic();
        firstMuteLens.Finish();
        // One of the two lenses is left, and it alone keeps everything muted. The music setting
        // changed meanwhile shows only once that lens ends too.
        Assert.Equal((AudioMixerGroup.Silence, AudioMixerGroup.Silence), Volumes);
        secondMuteLens.Finish();
        Assert.Equal((AudioMixerGroup.Silence, 0f), Volumes);

        // A second manager with a newly loaded save, so the values come from the file and not from
        // memory.
        var storedPreferences = new PreferenceManager(new(OpenSave()));
        Assert.Equal((false, true), (storedPreferences.MusicOn, storedPreferences.SoundOn));
        manager.ToggleMusic();
        Assert.Equal((0f, 0f), Volumes);
    }

    [Fact]
    public void The_mixer_uses_the_earliest_snapshot_of_the_highest_priority()
    {
        var paused = mixer.FindSnapshot("Paused");
        var dialogue = mixer.FindSnapshot("Dialogue");

        var first = manager.CreateSnapshotLens(priority: 1, paused);
        var equal = manager.CreateSnapshotLens(priority: 1, dialogue);
        Assert.Same(paused, mixer.Snapshot);
        var higher = manager.CreateSnapshotLens(priority: 2, dialogue);
        Assert.Same(dialogue, mixer.Snapshot);
        higher.Finish();
        Assert.Same(paused, mixer.Snapshot);
        // The lens that lost the tie is still waiting, so its snapshot takes over now.
        first.Finish();
        Assert.Same(dialogue, mixer.Snapshot);
        equal.Finish();
        Assert.Equal("Normal", mixer.Snapshot!.Name);
    }

    /// <summary>In decibels. 0 is the full volume.</summary>
    (float Music, float Sound) Volumes
    {
        get
        {
            mixer.TryGetVolume("MusicVol", out float music);
            mixer.TryGetVolume("SoundEffectVol", out float sound);
            return (music, sound);
        }
    }

    DeferrablePersistentDataContainer OpenSave()
    {
        var config = new VellSaveStackConfigMapper(folder);
        // Completes earlier writes to the same file, so that the load below sees the latest
        // settings.
        RedundantSaveFileManager.CompleteWrites(config.SaveFilePath);
        var files = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(config), config);
        var save = new DeferrablePersistentDataContainer(config.SaveFilePath, new DataContainerCustomByteBufferSerializer(), files);
        save.Load();
        return save;
    }
}
