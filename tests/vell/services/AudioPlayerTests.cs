/*
 * Checks what the audio player makes audible: music with an intro, interludes that silence it,
 * single and looping sounds, and volumes requested through lenses. A test calls the player, lets
 * the test world run for some time, and then reads the voices through PlayingClips or the mixer
 * through GetVolume. The clips contain only silence and are told apart by reference, so just their
 * lengths matter, and the expected lists follow from adding up the seconds.
 */
using Vell.Game.Services;

namespace Vell.Tests.Services;

public sealed class AudioPlayerTests : IDisposable
{
    /// <summary>
    /// The lengths decide the timing of all tests: an intro is over after half a second, a loop
    /// after one.
    /// </summary>
    static readonly AudioClip intro = CreateSilentClip(.5f), loop = CreateSilentClip(1), otherLoop = CreateSilentClip(1), shot = CreateSilentClip(.5f);

    readonly TestWorld test = new();
    readonly AudioPlayer audioPlayer;
    readonly AudioMixer mixer;

    public AudioPlayerTests()
    {
        audioPlayer = CreateAudioPlayer();
        mixer = test.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Playing_the_same_music_again_continues_it_and_other_music_fades_it_out()
    {
        audioPlayer.PlayMusic(intro, loop, looping: true);
        test.Step();
        // The same loop without its intro counts as the same music, so the running intro isn't cut
        // off and the loop isn't requested twice. The loop is listed while it waits for the intro
        // to end.
        audioPlayer.PlayMusic(introClip: null, loop, looping: true);
        test.Step();
        Assert.Equal([(intro, 1f), (loop, 1f)], PlayingClips());

        // Longer than the intro, so only the loop is left to fade out when the music changes.
        test.RunSeconds(.6);
        audioPlayer.PlayMusic(intro, otherLoop, looping: true);
        test.RunSeconds(.3);
        Assert.Equal([loop, intro, otherLoop], PlayingClips().Select(sound => sound.Clip));
        // Music loses .8 of its volume in a second.
        Assert.InRange(PlayingClips()[0].Volume, .7f, .8f);

        // The old loop has now faded for 1.3 seconds and needs 1 / .8 = 1.25 to become silent. The
        // new intro ended after half a second.
        test.RunSeconds(1);
        Assert.Equal([(otherLoop, 1f)], PlayingClips());
        Assert.True(audioPlayer.IsMusicPlaying);
        Assert.Same(otherLoop, audioPlayer.MusicClip);

        audioPlayer.PlayMusic(intro, loopClip: null, looping: true);
        test.RunSeconds(.1);
        Assert.Equal([otherLoop, intro], PlayingClips().Select(sound => sound.Clip));
    }

    [Fact]
    public void An_interlude_silences_the_music_and_new_music_waits_until_it_is_over()
    {
        audioPlayer.PlayMusic(introClip: null, loop, looping: false);
        test.RunSeconds(.2);
        audioPlayer.PlayInterlude(intro);
        test.RunSeconds(.4);
        Assert.Equal([(loop, 0f), (intro, 1f)], PlayingClips());
        test.RunSeconds(.6);
        // The loop doesn't repeat and lasts 1 second, but 1.2 seconds have passed since it
        // started. It is still alive only because it stood still during the interlude.
        Assert.Equal([(loop, 1f)], PlayingClips());

        var lens = audioPlayer.PlayInterlude(otherLoop);
        test.RunSeconds(.1);
        audioPlayer.PlayMusic(intro, shot, looping: true);
        test.RunSeconds(.4);
        // The new music has replaced the old loop but waits behind the interlude, so the player
        // doesn't report any music as playing yet.
        Assert.Equal([otherLoop, intro, shot], PlayingClips().Select(sound => sound.Clip));
        Assert.False(audioPlayer.IsMusicPlaying);
        // Ends the interlude halfway through its second. The waiting intro starts only now: after
        // .4 seconds it is still playing, and after .8 only the main clip is left.
        lens.Finish();
        test.RunSeconds(.4);
        Assert.Equal([(intro, 1f), (shot, 1f)], PlayingClips());
        test.RunSeconds(.4);
        Assert.Equal([(shot, 1f)], PlayingClips());
    }

    [Fact]
    public void An_announced_interlude_keeps_the_music_silent_except_while_time_stands_still()
    {
        audioPlayer.PlayMusic(introClip: null, loop, looping: true);
        audioPlayer.PlayInterlude(intro);
        test.RunSeconds(.2);
        audioPlayer.AnnounceInterlude();
        test.RunSeconds(1);
        // The interlude ended long ago, and only the announcement keeps the music silent.
        Assert.Equal([(loop, 0f)], PlayingClips());
        test.World.Time.Scale = 0;
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());
        test.World.Time.Scale = 1;
        test.RunSeconds(1);
        Assert.Equal([(loop, 0f)], PlayingClips());
        // An interlude that arrives uses up the announcement, even if it is ended at once, so the
        // music returns.
        audioPlayer.PlayInterlude(otherLoop).Finish();
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());

        // An announced interlude that never comes must not keep the music silent.
        using (audioPlayer.AnnounceInterlude()) test.RunSeconds(1);
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());
    }

    [Fact]
    public void Sounds_play_in_their_mixer_group_and_looping_ones_end_with_their_lens()
    {
        // A clip of an unknown type isn't played. Without a group, the clip belongs to the menu.
        const CVXAudioClipType UnknownType = (CVXAudioClipType)9;
        audioPlayer.PlayClip(shot, CVXAudioClipType.Gameplay, volume: .5f);
        audioPlayer.PlayClip(shot, UnknownType, volume: 1);
        audioPlayer.PlayClipWithGroup(shot, audioMixerGroup: null, volume: 1);
        var master = mixer.Master;
        audioPlayer.PlayClipWithGroup(shot, master, volume: 1);
        audioPlayer.PlayClipWithGroup(loop, master, volume: 1);
        var lens = audioPlayer.PlayLoopingClip(loop, CVXAudioClipType.GameplayPassive, volume: .2f);
        test.Step();
        // Six calls give five voices, as the clip of the unknown type is missing. The clip without
        // a group is the one in the menu group.
        Assert.Equal(["Gameplay", "Menu", "Master", "Master", "GameplayPassive"], test.World.Sound.Voices.Select(voice => voice.Group.Name));

        // Long enough for all clips that play once to end, the longest after 1 second. Only the
        // looping one remains.
        test.RunSeconds(2);
        Assert.Equal([(loop, .2f)], PlayingClips());
        lens.Finish();
        test.Step(2);
        Assert.Empty(PlayingClips());
        // Each audio player has 6 sources. The two clips in the master group share another one.
        Assert.Equal(6 + 1, audioPlayer.Object.Components.OfType<AudioSource>().Count());
    }

    [Fact]
    public void The_volume_fades_in_real_time_to_the_lowest_value_requested_by_any_lens()
    {
        var quietLens = audioPlayer.RequestGameplayVolLens();
        var silentLens = audioPlayer.RequestGameplayVolLens();
        (quietLens.Value, silentLens.Value) = (-20, AudioMixerGroup.Silence);
        // With the time scale at 0, a fade that followed game time would never move, so any change
        // below proves that real time is used.
        test.World.Time.Scale = 0;

        // The volume changes by 100 decibels a second.
        test.RunSeconds(.4);
        // The fade is on its way from 0 to silence: .4 seconds at 100 decibels a second. It passes
        // the -20 of the quiet lens without stopping, since the lower request wins.
        Assert.Equal(-40, GetVolume("GameplayVol"), tolerance: 1);
        test.RunSeconds(.5);
        Assert.Equal(AudioMixerGroup.Silence, GetVolume("GameplayVol"));
        // The remaining lens now sets the target, so the volume rises to -20 and stops there
        // instead of returning to 0.
        silentLens.Finish();
        test.RunSeconds(.7);
        Assert.Equal(-20, GetVolume("GameplayVol"));
        quietLens.Finish();
        test.RunSeconds(.3);
        Assert.Equal(0, GetVolume("GameplayVol"));
    }

    [Fact]
    public void Audio_players_that_share_a_mixer_respect_each_others_volume_lenses()
    {
        var secondAudioPlayer = CreateAudioPlayer();
        var muteLens = secondAudioPlayer.MuteAll();
        test.RunSeconds(.9);
        // MuteAll was called on the second player, but the parameters belong to the shared mixer,
        // so the mute holds for both players.
        Assert.All(["GameplayVol", "GameplayPassiveVol", "BackgroundMusicVol"], name => Assert.Equal(AudioMixerGroup.Silence, GetVolume(name)));

        // The lens still applies after the audio player that changed the volume has been destroyed.
        audioPlayer.Object.Destroy();
        test.Step(2);
        // With the first player gone, the mixer must not fall back to the full volume while the
        // lens of the second one exists.
        Assert.Equal(AudioMixerGroup.Silence, GetVolume("GameplayVol"));
        muteLens.Finish();
        Assert.Empty(secondAudioPlayer.GameplayVolLensManager.Lenses);
        test.RunSeconds(.9);
        Assert.Equal(0, GetVolume("GameplayVol"));
    }

    [Fact]
    public void The_button_beep_can_be_played()
    {
        audioPlayer.PlayButtonBeep();

        Assert.Single(test.World.Sound.Voices);
        Assert.Empty(test.Entries);
    }

    /// <summary>
    /// The samples are all zero, so their number alone gives the clip its length: seconds times the
    /// sample rate.
    /// </summary>
    static AudioClip CreateSilentClip(float seconds) => new($"{seconds} s", new float[(int)(seconds * Sound.SampleRate)], channels: 1);

    AudioPlayer CreateAudioPlayer()
    {
        var newAudioPlayer = test.Scene.Container.Instantiator.Create<AudioPlayer>();
        // Gives the new player a frame to start before a test uses it.
        test.Step();
        return newAudioPlayer;
    }

    /// <summary>Returns the clips that are playing, paused or waiting for the end of the intro, in the order in which they were requested.</summary>
    List<(AudioClip Clip, float Volume)> PlayingClips() =>
        [.. test.World.Sound.Voices.Where(voice => voice.IsAlive).Select(voice => (voice.Clip, voice.Volume))];

    /// <summary>Returns a volume of the mixer, in decibels. 0 is the full volume.</summary>
    float GetVolume(string parameter)
    {
        // A missing parameter must fail here, because a volume of 0 would pass for the full
        // volume.
        Assert.True(mixer.TryGetVolume(parameter, out float volume));
        return volume;
    }
}
