/*
 * Checks what an AudioSource plays as its object is switched off, on and destroyed, and while game
 * time stands still. A silent clip of one second is enough, because the tests look only at
 * IsPlaying and the voices.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.SoundSystem;

public class AudioSourceTests
{
    static readonly AudioClip OneSecondClip = new("clip", new float[Sound.SampleRate], channels: 1);

    [Fact]
    public void An_audio_source_plays_when_enabled_and_falls_silent_when_disabled_or_destroyed()
    {
        using var test = new TestWorld();
        var source = test.Add<AudioSource>(prepare: s => (s.Clip, s.Loop, s.PlayOnEnable) = (OneSecondClip, true, true));
        Assert.True(source.IsPlaying);

        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
        // Play has no effect while the object is inactive.
        source.Play();
        Assert.False(source.IsPlaying);

        source.Object.SetActive(true);
        source.PlayOneShot(OneSecondClip, volume: .5f);
        test.Step();
        // The source's own clip, which started again with the object, and the one-shot.
        Assert.Equal(2, test.World.Sound.Voices.Count(v => v.IsAlive));

        source.Object.Destroy();
        test.Step(2);
        Assert.Empty(test.World.Sound.Voices);
    }

    [Fact]
    public void Sounds_go_on_playing_while_game_time_is_paused()
    {
        using var test = new TestWorld();
        var source = test.Add<AudioSource>(prepare: s => s.Clip = OneSecondClip);
        test.World.Time.Scale = 0;

        source.Play();
        source.PlayOneShot(OneSecondClip);
        test.RunSeconds(.5);
        Assert.True(source.IsPlaying);
        // After 0.5 and 0.6 seconds, 1.1 in all, the clip of one second has run out although the
        // time scale is 0.
        test.RunSeconds(.6);

        Assert.False(source.IsPlaying);
    }
}
