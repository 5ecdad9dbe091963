/*
 * Checks how an audio mixer adds up volumes, moves between snapshots and rejects faulty
 * definitions. The volume test plays a constant signal through a group, so that a mixed sample
 * shows the gain directly. The snapshot test plays nothing: it passes time through HandMixedSound
 * and reads the music group's volume. The last test needs only AudioMixer.Read.
 */
namespace Vell.Engine.Tests.SoundSystem;

public class AudioMixerTests
{
    const float Amplitude = .5f;

    static readonly AudioClip Steady = new("steady", Enumerable.Repeat(Amplitude, 400_000).ToArray(), channels: 1);

    readonly Resources resources = new(ContentFolder.Default);
    readonly AudioMixer mixer;

    public AudioMixerTests() => mixer = resources.Load<AudioMixer>("Audio/MainMixer");

    [Theory]
    [InlineData("BackgroundMusic", -5, 0, 0)]
    [InlineData("BackgroundMusic", -19, -6, -8)]   // the setting, ducking and the authored -5 add up
    [InlineData("BackgroundMusic", -80, 0, -80)]
    [InlineData("BackgroundMusic", -80, -80, 0)]
    [InlineData("Gameplay", -4, -6, -8)]           // music volumes don't affect effects, whose authored volume is -4
    public void Mixer_volumes_add_up_in_decibels_down_to_silence(string group, float expected, float setting, float ducking)
    {
        using var sound = new HandMixedSound();
        Assert.True(mixer.SetVolume("MusicVol", setting));
        Assert.True(mixer.SetVolume("BackgroundMusicVol", ducking));
        Assert.True(mixer.TryGetVolume("BackgroundMusicVol", out float volume));
        // Reading a parameter back gives the value that was set, without the authored -5 of the
        // group.
        Assert.Equal(ducking, volume);

        sound.Play(Steady, mixer.FindGroup(group));

        Assert.Equal(Amplitude * Decibels.ToGain(expected), sound.NextSamples(2000)[^1], 4);
    }

    [Fact]
    public void A_transition_to_a_mixer_snapshot_takes_the_given_time_and_can_be_reversed_halfway()
    {
        var paused = resources.Load<AudioMixerSnapshot>("Audio/MainMixer/Paused");
        var music = mixer.FindGroup("Music")!;
        using var sound = new HandMixedSound();
        // No sound is played through the mixer here, so the sound system is told of it directly
        // and can advance its transitions.
        sound.Sound.RegisterMixer(mixer);

        // This snapshot lowers the music by 8 decibels.
        paused.TransitionTo(.1f);
        sound.NextSamples(count: 1, seconds: .05);
        Assert.Equal(-4, music.SnapshotVolume, 3);

        mixer.FindSnapshot("Normal")!.TransitionTo(.1f);
        sound.NextSamples(count: 1, seconds: .05);
        // The way back starts at the current -4, not at the snapshot's -8. Half of the 0.1 seconds
        // covers half of it, which leaves -2.
        Assert.Equal(-2, music.SnapshotVolume, 3);

        // A whole second exceeds the 0.05 that were left, and the volume stops at exactly 0.
        sound.NextSamples(count: 1, seconds: 1);
        Assert.Equal(0, music.SnapshotVolume);
        Assert.Equal("Normal", mixer.Snapshot!.Name);
    }

    [Theory]
    [InlineData("""{ "groups": [{ "name": "A", "parent": "B" }, { "name": "B" }] }""", "'A' must come after its parent 'B'")]
    [InlineData("""{ "groups": [{ "name": "A" }, { "name": "A" }] }""", "group 'A' appears twice")]
    [InlineData("""{ "groups": [{ "name": "A", "parameter": "P" }, { "name": "B", "parameter": "P" }] }""", "parameter 'P' appears twice")]
    [InlineData("""{ "snapshots": [{ "name": "S", "volumes": { "A": -3 } }] }""", "unknown group, 'A'")]
    [InlineData("""{ "group": [] }""", "$.group")]
    public void An_error_in_an_authored_mixer_names_its_cause(string json, string cause) =>
        Assert.Contains(cause, Assert.Throws<AuthoringException>(() => AudioMixer.Read(json)).Message);
}
