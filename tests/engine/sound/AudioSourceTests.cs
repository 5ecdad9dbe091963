using Vell.Engine.Testing;

namespace Vell.Engine.Tests.SoundSystem;

public class AudioSourceTests
{
    static readonly AudioClip Clip = new("clip", new float[Sound.SampleRate], 1);

    [Fact]
    public void An_audio_source_plays_when_enabled_and_falls_silent_when_disabled_or_destroyed()
    {
        using var world = new TestWorld();
        var source = world.Add<AudioSource>(prepare: s => (s.Clip, s.Loop, s.PlayOnEnable) = (Clip, true, true));
        Assert.True(source.IsPlaying);

        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.False(source.IsPlaying);

        source.Object.SetActive(true);
        source.PlayOneShot(Clip, .5f);
        world.Step();
        Assert.Equal(2, world.World.Sound.Voices.Count(v => v.IsAlive));

        source.Object.Destroy();
        world.Step(2);
        Assert.Empty(world.World.Sound.Voices);
    }

    [Fact]
    public void Sounds_go_on_playing_while_game_time_is_paused()
    {
        using var world = new TestWorld();
        var source = world.Add<AudioSource>(prepare: s => s.Clip = Clip);
        world.World.Time.Scale = 0;

        source.Play();
        source.PlayOneShot(Clip);
        world.RunSeconds(.5);
        Assert.True(source.IsPlaying);
        world.RunSeconds(.6);

        Assert.False(source.IsPlaying);
    }
}
