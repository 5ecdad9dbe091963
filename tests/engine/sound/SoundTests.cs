using Vell.Engine.Testing;

namespace Vell.Engine.Tests.SoundSystem;

public class SoundTests
{
    readonly Resources content = new(ContentFolder.Default);

    const int SamplesIn40Ms = Sound.SampleRate * 40 / 1000;

    [Theory]
    [InlineData(1, 1000)]
    [InlineData(2, 44101)]
    public void A_loop_delayed_by_the_length_of_its_intro_follows_it_without_gap_or_overlap(int channels, int introLength)
    {
        const int LoopLength = 3000;
        using var sound = new HandMixedSound();
        var intro = CountingClip("intro", from: 0, introLength, channels);
        var loop = CountingClip("loop", from: introLength, LoopLength, channels);

        sound.Play(intro);
        sound.Play(loop, delay: intro.Length).Loop = true;
        var samples = sound.NextSamples(introLength + 7000);

        for (int i = 0; i < samples.Length; i++)
        {
            int expected = i < introLength ? i : introLength + (i - introLength) % LoopLength;
            Assert.Equal(ValueAt(expected), samples[i], 6);
        }
    }

    [Fact]
    public void A_streamed_clip_sounds_like_its_decoded_samples_and_loops_at_the_stated_length()
    {
        using var sound = new HandMixedSound();
        // With this clip, the decoder loses the first samples when it seeks back to the start.
        var clip = content.Load<AudioClip>("audio/music/menu_loop");
        Assert.True(clip.IsStreamed);
        Assert.False(content.Load<AudioClip>("Audio/Effects/Match_3").IsStreamed);
        Assert.Same(clip, content.Load<AudioClip>("Audio/Music/Menu_loop"));

        // Two passes and the beginning of a third.
        int sampleCount = (int)clip.SampleCount;
        sound.Play(clip).Loop = true;
        var samples = sound.NextSamples(2 * sampleCount + 5000);

        // The clip's own samples are those of both channels, the left one first.
        var clipSamples = clip.Samples;
        for (int i = 0; i < samples.Length; i++)
            if (Math.Abs(samples[i] - clipSamples[i % sampleCount * clip.Channels]) > 1e-6) Assert.Fail($"Sample {i} of {sampleCount} differs");
    }

    [Fact]
    public void Of_many_copies_of_a_sound_at_once_three_are_heard_40_ms_apart()
    {
        using var sound = new HandMixedSound();
        // One loud sample, and then a second of silence, during which the copy is still playing.
        var click = new AudioClip("click", [.1f, .. new float[Sound.SampleRate]], channels: 1);

        var copies = Enumerable.Range(0, 5).Select(_ => sound.PlayOneShot(click)).ToList();
        var samples = sound.NextSamples(6 * SamplesIn40Ms);

        Assert.Equal([0, SamplesIn40Ms, 2 * SamplesIn40Ms], Enumerable.Range(0, samples.Length).Where(i => samples[i] > .05f));
        Assert.Equal(3, copies.Count(c => c != null));

        // A copy that starts in a later frame is always heard: the oldest one stops for it.
        sound.NextSamples(1);
        Assert.NotNull(sound.PlayOneShot(click));
        Assert.Equal([false, true, true], copies.Take(3).Select(c => c!.IsAlive));
    }

    [Theory]
    [InlineData(1, 50, 1000)]
    [InlineData(2, 50, 500)]
    [InlineData(.5f, 50, 2000)]
    public void Pitch_changes_the_speed_of_a_sound_and_keeps_its_waveform(float pitch, int period, int expectedLength)
    {
        using var sound = new HandMixedSound();
        var wave = Enumerable.Range(0, 1000).Select(i => .5f * MathF.Sin(2 * MathF.PI * i / period)).ToArray();

        var voice = sound.Play(new("wave", wave, channels: 1));
        voice.Pitch = pitch;
        var samples = sound.NextSamples(2500);

        // At both ends, the wave is interpolated with the silence around it.
        for (int i = 4; i < expectedLength - 4; i++) Assert.Equal(.5f * MathF.Sin(2 * MathF.PI * i * pitch / period), samples[i], .003f);
        Assert.All(samples[expectedLength..], s => Assert.Equal(0, s));
        Assert.False(voice.IsAlive);
    }

    [Fact]
    public void A_clip_with_another_sample_rate_is_heard_to_its_end_whatever_its_delay()
    {
        using var sound = new HandMixedSound();
        var clip = new AudioClip("effect", Enumerable.Repeat(.5f, 3840).ToArray(), channels: 1, sampleRate: 48000);

        // The clip is 3528 samples long at the output's rate, so sample 3500 lies shortly before its end.
        for (int delay = 0; delay < 8; delay++)
        {
            sound.Play(clip, delay: delay / (float)Sound.SampleRate);
            Assert.Equal(.5f, sound.NextSamples(4000)[3500 + delay], 3);
        }
    }

    [Fact]
    public void Stopping_or_pausing_a_sound_or_changing_its_volume_never_clicks()
    {
        using var sound = new HandMixedSound();
        var steady = new AudioClip("steady", Enumerable.Repeat(.5f, 100_000).ToArray(), channels: 1);
        var voice = sound.Play(steady);
        List<float> samples = [.. sound.NextSamples(1000)];

        foreach (var change in new Action[] { () => voice.Paused = true, () => voice.Paused = false, () => voice.Volume = .2f, voice.Stop })
        {
            change();
            samples.AddRange(sound.NextSamples(1000));
        }

        // Shortly before each change and before the end, the volume is steady again.
        Assert.Equal([.5f, 0, .5f, .5f * .2f, 0], Enumerable.Range(1, 5).Select(i => MathF.Round(samples[i * 1000 - 100], 4)));
        // A greater step from one sample to the next would be heard as a click.
        Assert.All(samples.Zip(samples.Skip(1)), pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, .005f));
    }

    [Fact]
    public void Sounds_paused_in_the_same_frame_stay_in_sync()
    {
        using var sound = new HandMixedSound();
        const int IntroLength = 2000;
        var intro = sound.Play(CountingClip("intro", from: 0, IntroLength, channels: 1));
        var loop = sound.Play(CountingClip("loop", from: IntroLength, length: 2000, channels: 1), delay: IntroLength / (float)Sound.SampleRate);
        sound.NextSamples(700);

        intro.Paused = loop.Paused = true;
        sound.NextSamples(5000);
        intro.Paused = loop.Paused = false;
        var samples = sound.NextSamples(2500);

        // 1300 samples of the intro were left, less those during which the pause faded out.
        int loopStart = Array.FindIndex(samples, s => s >= ValueAt(IntroLength) - 1e-6f);
        Assert.InRange(loopStart, 900, 1300);
        for (int i = loopStart - 300; i < loopStart + 300; i++) Assert.Equal(ValueAt(IntroLength + i - loopStart), samples[i], 6);
    }

    [Fact]
    public void Many_loud_sounds_together_stay_below_full_scale_without_clipping()
    {
        using var sound = new HandMixedSound();
        const int Period = 100;
        var wave = Enumerable.Range(0, 40_000).Select(i => .9f * MathF.Sin(2 * MathF.PI * i / Period)).ToArray();
        for (int i = 0; i < 6; i++) sound.Play(new("wave", wave, channels: 1));

        var samples = sound.NextSamples(20_000);

        Assert.InRange(samples.Max(Math.Abs), .8f, 1);
        // A clipped wave would be flat at its top.
        var singleWave = samples.AsSpan(10_000, Period).ToArray();
        Assert.InRange(singleWave.Count(s => s > singleWave.Max() * .99f), 1, 6);
    }

    [Fact]
    public void Without_an_audio_output_sounds_advance_and_end_with_the_frames()
    {
        using var sound = new Sound();
        var oneSecondClip = new AudioClip("second", new float[Sound.SampleRate], channels: 1);
        var playedOnce = sound.Play(oneSecondClip);
        var delayed = sound.Play(oneSecondClip, delay: 1);
        var looping = sound.Play(oneSecondClip);
        looping.Loop = true;

        // A little more than a second.
        for (int i = 0; i < 62; i++) sound.Update(1 / 60d);

        Assert.False(playedOnce.IsAlive);
        Assert.Equal([delayed, looping], sound.Voices.Where(v => v.IsAlive));
    }

    [Theory]
    [InlineData(0, 280785)] // a seek to this sample never returns, so everything before it is decoded instead
    [InlineData(2, 5000)]
    public void Music_that_advanced_without_an_audio_output_is_then_heard_from_its_current_position(int passes, int position)
    {
        using var sound = new HandMixedSound();
        var clip = content.Load<AudioClip>("audio/music/battle_1_intro");
        sound.Play(clip).Loop = true;
        sound.Sound.AdvancesWithFrames = true;
        // The half sample keeps rounding errors from changing the position.
        sound.Sound.Update((passes * clip.SampleCount + position + .5) / Sound.SampleRate);
        sound.Sound.AdvancesWithFrames = false;

        var leftChannel = clip.Samples.Where((_, i) => i % clip.Channels == 0);
        Assert.Equal(leftChannel.Skip(position).Take(1000), sound.NextSamples(1000));
    }

    [Fact]
    public void A_corrupt_sound_file_is_silent_for_its_length_and_reported_once()
    {
        var file = content.TryRead("audio/music/versus.ogg")!;
        new Random(Seed: 1).NextBytes(file.AsSpan(5000, 2000));
        using var sound = new HandMixedSound();
        int reports = 0;
        sound.Sound.OnClipFailed += (_, _) => reports++;
        var clip = new AudioClip("broken", () => new MemoryStream(file));

        var voice = sound.Play(clip);
        sound.NextSamples((int)clip.SampleCount - 300);
        Assert.True(voice.IsAlive);
        sound.NextSamples(600);
        sound.NextSamples(1);

        Assert.False(voice.IsAlive);
        Assert.Equal(1, reports);
        Assert.Throws<AuthoringException>(() => new AudioClip("text", () => new MemoryStream("not a sound"u8.ToArray())));
    }

    [Fact]
    public void Every_authored_sound_decodes_to_the_length_it_states()
    {
        var clips = content.FilesBelow("audio", ".ogg").Select(file => content.Load<AudioClip>(Path.ChangeExtension(file, null))).ToList();
        // With far fewer, the wrong folder would have been searched.
        Assert.True(clips.Count > 170);
        // Long clips are skipped because they take too much time.
        Parallel.ForEach(clips.Where(clip => clip.Length < 20), clip =>
        {
            Assert.Contains(clip.Samples, sample => sample != 0);
            Assert.True(clip.Failure is null, $"{clip}: {clip.Failure?.Message}");
        });
    }

    [Fact]
    public void Mixing_sounds_allocates_no_memory()
    {
        using var sound = new HandMixedSound();
        for (int i = 0; i < 20; i++) sound.Play(CountingClip("loop", from: 0, length: 700 + i, channels: 1 + i % 2)).Loop = true;
        sound.NextSamples(1000);
        var output = new float[2000];

        Assert.Equal(0, Memory.AllocatedBy(() =>
        {
            for (int i = 0; i < 20; i++)
            {
                sound.Sound.Update(.01);
                sound.Sound.Mix(output);
            }
        }));
    }

    /// <summary>Returns a clip in which the value of each sample tells its position, so that every misplaced sample shows.</summary>
    static AudioClip CountingClip(string name, int from, int length, int channels) =>
        new(name, Enumerable.Range(from, length).SelectMany(i => Enumerable.Repeat(ValueAt(i), channels)).ToArray(), channels);

    static float ValueAt(int sample) => .1f + sample * 1e-5f;
}
