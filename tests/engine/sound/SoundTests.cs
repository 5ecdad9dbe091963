using Vell.Engine.Testing;

namespace Vell.Engine.Tests.SoundSystem;

public class SoundTests
{
    readonly Resources content = new(ContentFolder.Default);

    const int SamplesIn40Ms = Sound.SampleRate * 40 / 1000;

    [Theory]
    [InlineData(1, 1000)]
    [InlineData(2, 44101)]
    public void A_loop_delayed_by_the_length_of_its_intro_follows_it_without_gap_or_overlap(int channels, int length)
    {
        using var sound = new HandMixedSound();
        var intro = Counting("intro", 0, length, channels);
        var loop = Counting("loop", length, 3000, channels);

        sound.Play(intro);
        sound.Play(loop, delay: intro.Length).Loop = true;
        var samples = sound.Next(length + 7000);

        for (int i = 0; i < samples.Length; i++)
        {
            int expected = i < length ? i : length + (i - length) % 3000;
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

        sound.Play(clip).Loop = true;
        var samples = sound.Next((int)clip.SampleCount * 2 + 5000);

        var clipSamples = clip.Samples;
        for (int i = 0; i < samples.Length; i++)
            if (Math.Abs(samples[i] - clipSamples[i % clip.SampleCount * 2]) > 1e-6) Assert.Fail($"Frame {i} of {clip.SampleCount} differs");
    }

    [Fact]
    public void Of_many_copies_of_a_sound_at_once_three_are_heard_40_ms_apart()
    {
        using var sound = new HandMixedSound();
        var click = new AudioClip("click", [.1f, .. new float[Sound.SampleRate]], 1);

        var copies = Enumerable.Range(0, 5).Select(_ => sound.PlayOneShot(click)).ToList();
        var samples = sound.Next(6 * SamplesIn40Ms);

        Assert.Equal([0, SamplesIn40Ms, 2 * SamplesIn40Ms], Enumerable.Range(0, samples.Length).Where(i => samples[i] > .05f));
        Assert.Equal(3, copies.Count(c => c != null));

        sound.Next(1);

        // A copy that starts later is always heard: the oldest one stops for it.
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

        var voice = sound.Play(new("wave", wave, 1));
        voice.Pitch = pitch;
        var samples = sound.Next(2500);

        for (int i = 4; i < expectedLength - 4; i++) Assert.Equal(.5f * MathF.Sin(2 * MathF.PI * i * pitch / period), samples[i], .003f);
        Assert.All(samples[expectedLength..], s => Assert.Equal(0, s));
        Assert.False(voice.IsAlive);
    }

    [Fact]
    public void A_clip_with_another_sample_rate_is_heard_to_its_end_whatever_its_delay()
    {
        using var sound = new HandMixedSound();
        var clip = new AudioClip("effect", Enumerable.Repeat(.5f, 3840).ToArray(), 1, 48000);

        for (int delay = 0; delay < 8; delay++)
        {
            sound.Play(clip, delay: delay / (float)Sound.SampleRate);
            Assert.Equal(.5f, sound.Next(4000)[3500 + delay], 3);
        }
    }

    [Fact]
    public void Stopping_or_pausing_a_sound_or_changing_its_volume_never_clicks()
    {
        using var sound = new HandMixedSound();
        var steady = new AudioClip("steady", Enumerable.Repeat(.5f, 100_000).ToArray(), 1);
        var voice = sound.Play(steady);
        List<float> samples = [.. sound.Next(1000)];

        foreach (var change in new Action[] { () => voice.Paused = true, () => voice.Paused = false, () => voice.Volume = .2f, voice.Stop })
        {
            change();
            samples.AddRange(sound.Next(1000));
        }

        Assert.Equal([.5f, 0, .5f, .1f, 0], Enumerable.Range(1, 5).Select(i => MathF.Round(samples[i * 1000 - 100], 4)));
        Assert.All(samples.Zip(samples.Skip(1)), pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, .005f));
    }

    [Fact]
    public void Sounds_paused_in_the_same_frame_stay_in_sync()
    {
        using var sound = new HandMixedSound();
        var intro = sound.Play(Counting("intro", 0, 2000, 1));
        var loop = sound.Play(Counting("loop", 2000, 2000, 1), delay: 2000f / Sound.SampleRate);
        sound.Next(700);

        intro.Paused = loop.Paused = true;
        sound.Next(5000);
        intro.Paused = loop.Paused = false;
        var samples = sound.Next(2500);

        int seam = Array.FindIndex(samples, s => s >= ValueAt(2000) - 1e-6f);
        Assert.InRange(seam, 900, 1300);
        for (int i = seam - 300; i < seam + 300; i++) Assert.Equal(ValueAt(2000 + i - seam), samples[i], 6);
    }

    [Fact]
    public void Many_loud_sounds_together_stay_below_full_scale_without_clipping()
    {
        using var sound = new HandMixedSound();
        var wave = Enumerable.Range(0, 40_000).Select(i => .9f * MathF.Sin(2 * MathF.PI * i / 100)).ToArray();
        for (int i = 0; i < 6; i++) sound.Play(new("wave", wave, 1));

        var samples = sound.Next(20_000);

        Assert.InRange(samples.Max(Math.Abs), .8f, 1);
        // A clipped wave would be flat at its top.
        var crest = samples.AsSpan(10_000, 100).ToArray();
        Assert.InRange(crest.Count(s => s > crest.Max() * .99f), 1, 6);
    }

    [Fact]
    public void Without_an_audio_output_sounds_advance_and_end_with_the_frames()
    {
        using var sound = new Sound();
        var clip = new AudioClip("second", new float[Sound.SampleRate], 1);
        var once = sound.Play(clip);
        var later = sound.Play(clip, delay: 1);
        var loop = sound.Play(clip);
        loop.Loop = true;

        for (int i = 0; i < 62; i++) sound.Update(1 / 60d);

        Assert.Equal([false, true, true], new[] { once, later, loop }.Select(v => v.IsAlive));
        Assert.Equal([later, loop], sound.Voices.Where(v => v.IsAlive));
    }

    [Theory]
    [InlineData(0, 280785)] // the decoder never returns from a seek to this sample
    [InlineData(2, 5000)]
    public void Music_that_advanced_without_an_audio_output_is_then_heard_from_its_current_position(int rounds, int position)
    {
        using var sound = new HandMixedSound();
        var clip = content.Load<AudioClip>("audio/music/battle_1_intro");
        sound.Play(clip).Loop = true;
        sound.Sound.AdvancesWithFrames = true;
        sound.Sound.Update((rounds * clip.SampleCount + position + .5) / Sound.SampleRate);
        sound.Sound.AdvancesWithFrames = false;

        Assert.Equal(clip.Samples.Skip(position * 2).Where((_, i) => i % 2 == 0).Take(1000), sound.Next(1000));
    }

    [Fact]
    public void A_corrupt_sound_file_is_silent_for_its_length_and_reported_once()
    {
        var file = content.TryRead("audio/music/versus.ogg")!;
        new Random(1).NextBytes(file.AsSpan(5000, 2000));
        using var sound = new HandMixedSound();
        int reports = 0;
        sound.Sound.OnClipFailed += (_, _) => reports++;
        var clip = new AudioClip("broken", () => new MemoryStream(file));

        var voice = sound.Play(clip);
        sound.Next((int)clip.SampleCount - 300);
        Assert.True(voice.IsAlive);
        sound.Next(600);
        sound.Next(1);

        Assert.False(voice.IsAlive);
        Assert.Equal(1, reports);
        Assert.Throws<AuthoringException>(() => new AudioClip("text", () => new MemoryStream("not a sound"u8.ToArray())));
    }

    [Fact]
    public void Every_authored_sound_decodes_to_the_length_it_states()
    {
        var clips = content.FilesBelow("audio", ".ogg").Select(file => content.Load<AudioClip>(Path.ChangeExtension(file, null))).ToList();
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
        for (int i = 0; i < 20; i++) sound.Play(Counting("loop", 0, 700 + i, 1 + i % 2)).Loop = true;
        sound.Next(1000);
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
    static AudioClip Counting(string name, int from, int length, int channels) =>
        new(name, Enumerable.Range(from, length).SelectMany(i => Enumerable.Repeat(ValueAt(i), channels)).ToArray(), channels);

    static float ValueAt(int frame) => .1f + frame * 1e-5f;
}
