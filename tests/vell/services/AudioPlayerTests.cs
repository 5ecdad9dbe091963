using Vell.Game.Services;

namespace Vell.Tests.Services;

public sealed class AudioPlayerTests : IDisposable
{
    static readonly AudioClip intro = Silence(.5f), loop = Silence(1), otherLoop = Silence(1), shot = Silence(.5f);

    readonly TestWorld test = new();
    readonly AudioPlayer player;
    readonly AudioMixer mixer;

    public AudioPlayerTests()
    {
        player = NewPlayer();
        mixer = test.World.Resources.Load<AudioMixer>(AudioPlayer.audioMixerLocation);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Playing_the_same_music_again_continues_it_and_other_music_fades_it_out()
    {
        player.PlayMusic(intro, loop, true);
        test.Step();
        player.PlayMusic(null, loop, true);
        test.Step();
        Assert.Equal([(intro, 1f), (loop, 1f)], PlayingClips());

        test.RunSeconds(.6);
        player.PlayMusic(intro, otherLoop, true);
        test.RunSeconds(.3);
        Assert.Equal([loop, intro, otherLoop], PlayingClips().Select(sound => sound.Clip));
        Assert.InRange(PlayingClips()[0].Volume, .7f, .8f);

        test.RunSeconds(1);
        Assert.Equal([(otherLoop, 1f)], PlayingClips());
        Assert.True(player.IsMusicPlaying);
        Assert.Same(otherLoop, player.MusicClip);

        player.PlayMusic(intro, null, true);
        test.RunSeconds(.1);
        Assert.Equal([otherLoop, intro], PlayingClips().Select(sound => sound.Clip));
    }

    [Fact]
    public void An_interlude_silences_the_music_and_new_music_waits_until_it_is_over()
    {
        player.PlayMusic(null, loop, false);
        test.RunSeconds(.2);
        player.PlayInterlude(intro);
        test.RunSeconds(.4);
        Assert.Equal([(loop, 0f), (intro, 1f)], PlayingClips());
        test.RunSeconds(.6);
        Assert.Equal([(loop, 1f)], PlayingClips());

        var lens = player.PlayInterlude(otherLoop);
        test.RunSeconds(.1);
        player.PlayMusic(intro, shot, true);
        test.RunSeconds(.4);
        Assert.Equal([otherLoop, intro, shot], PlayingClips().Select(sound => sound.Clip));
        Assert.False(player.IsMusicPlaying);
        lens.Finish();
        test.RunSeconds(.4);
        Assert.Equal([(intro, 1f), (shot, 1f)], PlayingClips());
        test.RunSeconds(.4);
        Assert.Equal([(shot, 1f)], PlayingClips());
    }

    [Fact]
    public void An_announced_interlude_keeps_the_music_silent_except_while_time_stands_still()
    {
        player.PlayMusic(null, loop, true);
        player.PlayInterlude(intro);
        test.RunSeconds(.2);
        player.AnnounceInterlude();
        test.RunSeconds(1);
        Assert.Equal([(loop, 0f)], PlayingClips());
        test.World.Time.Scale = 0;
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());
        test.World.Time.Scale = 1;
        test.RunSeconds(1);
        Assert.Equal([(loop, 0f)], PlayingClips());
        player.PlayInterlude(otherLoop).Finish();
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());

        // An announced interlude that never comes must not keep the music silent.
        using (player.AnnounceInterlude()) test.RunSeconds(1);
        test.RunSeconds(1);
        Assert.Equal([(loop, 1f)], PlayingClips());
    }

    [Fact]
    public void Sounds_play_in_their_mixer_group_and_looping_ones_end_with_their_lens()
    {
        player.PlayClip(shot, CVXAudioClipType.Gameplay, .5f);
        player.PlayClip(shot, (CVXAudioClipType)9, 1);
        player.PlayClipWithGroup(shot, null, 1);
        var master = mixer.Master;
        player.PlayClipWithGroup(shot, master, 1);
        player.PlayClipWithGroup(loop, master, 1);
        var lens = player.PlayLoopingClip(loop, CVXAudioClipType.GameplayPassive, .2f);
        test.Step();
        Assert.Equal(["Gameplay", "Menu", "Master", "Master", "GameplayPassive"], test.World.Sound.Voices.Select(voice => voice.Group.Name));

        test.RunSeconds(2);
        Assert.Equal([(loop, .2f)], PlayingClips());
        lens.Finish();
        test.Step(2);
        Assert.Empty(PlayingClips());
        Assert.Equal(7, player.Object.Components.OfType<AudioSource>().Count());
    }

    [Fact]
    public void The_volume_fades_in_real_time_to_the_lowest_value_requested_by_any_lens()
    {
        var quietLens = player.RequestGameplayVolLens();
        var silentLens = player.RequestGameplayVolLens();
        (quietLens.Value, silentLens.Value) = (-20, -80);
        test.World.Time.Scale = 0;

        test.RunSeconds(.4);
        Assert.Equal(-40, Volume("GameplayVol"), 1);
        test.RunSeconds(.5);
        Assert.Equal(-80, Volume("GameplayVol"));
        silentLens.Finish();
        test.RunSeconds(.7);
        Assert.Equal(-20, Volume("GameplayVol"));
        quietLens.Finish();
        test.RunSeconds(.3);
        Assert.Equal(0, Volume("GameplayVol"));
    }

    [Fact]
    public void Audio_players_that_share_a_mixer_respect_each_others_volume_lenses()
    {
        var second = NewPlayer();
        var mute = second.MuteAll();
        test.RunSeconds(.9);
        Assert.All(["GameplayVol", "GameplayPassiveVol", "BackgroundMusicVol"], name => Assert.Equal(-80, Volume(name)));

        // The lens still applies after the audio player that changed the volume has been destroyed.
        player.Object.Destroy();
        test.Step(2);
        Assert.Equal(-80, Volume("GameplayVol"));
        mute.Finish();
        Assert.Empty(second.GameplayVolLensManager.Lenses);
        test.RunSeconds(.9);
        Assert.Equal(0, Volume("GameplayVol"));
    }

    [Fact]
    public void The_button_beep_can_be_played()
    {
        player.PlayButtonBeep();

        Assert.Single(test.World.Sound.Voices);
        Assert.Empty(test.Entries);
    }

    static AudioClip Silence(float seconds) => new($"{seconds} s", new float[(int)(seconds * Sound.SampleRate)], 1);

    AudioPlayer NewPlayer()
    {
        var newPlayer = test.Scene.Container.Instantiator.Create<AudioPlayer>();
        test.Step();
        return newPlayer;
    }

    List<(AudioClip Clip, float Volume)> PlayingClips() =>
        [.. test.World.Sound.Voices.Where(voice => voice.IsAlive).Select(voice => (voice.Clip, voice.Volume))];

    float Volume(string parameter)
    {
        Assert.True(mixer.TryGetVolume(parameter, out float volume));
        return volume;
    }
}
