namespace Vell.SoundRenderer;

/// <summary>Renders a score: each instrument with its own effects, then reverb, echo and gentle mastering for all.</summary>
public static class ScoreRenderer
{
    public static (Stereo? Intro, Stereo Main) Render(Score score, Func<string, IReadOnlyList<Layer>> instruments)
    {
        bool loops = score.Loop.Count > 0;
        int Samples(List<string> order) => (int)Math.Round(score.Steps(order) * score.StepSeconds * Dsp.Rate);
        int intro = Samples(score.Intro), loop = Samples(score.Loop), once = Samples(score.Once);
        int total = loops ? intro + 2 * loop : once + (int)(score.Hall * 1.4 * Dsp.Rate);
        var dry = new Stereo(total);
        var hall = new float[total];
        var echo = new float[total];

        IEnumerable<(ScoreNote Event, int At)> Timeline(string part)
        {
            static int GetStartSample(ScoreNote e) => (int)(e.Start * Dsp.Rate);
            foreach (var e in score.Events(part, score.Intro))
                yield return (e, GetStartSample(e));
            foreach (var e in score.Events(part, score.Once))
                yield return (e, GetStartSample(e));
            foreach (var e in score.Events(part, score.Loop))
            {
                yield return (e, intro + GetStartSample(e));
                yield return (e, intro + loop + GetStartSample(e));
            }
        }

        var pump = Pump(score.Parts.Keys.Where(k => k == "kick").SelectMany(Timeline).Select(t => t.At), total);
        foreach (var (part, (patch, settings)) in score.Parts)
        {
            double Setting(string key, double defaultValue) => settings.TryGetValue(key, out var v) ? Curve.Number(v) : defaultValue;
            var layers = instruments(patch);
            var channel = new Stereo(total);
            var cache = new Dictionary<string, Stereo>();
            int variation = 0;
            bool slides = layers.Any(l => l.Has("glide"));
            foreach (var (scoreEvent, position) in Timeline(part))
            {
                var velocity = MathF.Round(scoreEvent.Velocity * 12) / 12;
                string key = $"{scoreEvent.Midi}/{Math.Round(scoreEvent.Length, 2)}/{velocity}/{(slides ? scoreEvent.From : 0)}/{variation++ % 3}";
                if (!cache.TryGetValue(key, out var sound))
                {
                    var note = new Note(scoreEvent.Midi, Math.Round(scoreEvent.Length, 2), Math.Clamp(velocity, .08f, 1.2f), scoreEvent.From);
                    cache[key] = sound = Synth.Render(layers, note, patch + key, instruments);
                }
                channel.Add(sound, position, Math.Clamp(scoreEvent.Velocity / Math.Max(velocity, .01f), .5f, 2));
            }
            if (settings.ContainsKey("chorus")) Chorus(channel, (float)Setting("chorus", 0));
            // The setting v is the loudness of the part by itself, so that a mix can be written down in numbers.
            float gain = Dsp.Gain(Setting("v", -24) - Level.Integrated(loops ? channel.Slice(intro + loop, loop) : channel));
            float pan = (float)Setting("pan", 0), reverbAmount = (float)Setting("rev", .15), echoAmount = (float)Setting("echo", 0), duckAmount = (float)Setting("duck", 0);
            float gainLeft = gain * MathF.Sqrt(1 - Math.Max(0, pan)), gainRight = gain * MathF.Sqrt(1 + Math.Min(0, pan));
            StateVariableFilter lowL = default, lowR = default, highL = default, highR = default;
            double lowest = Setting("hp", 20), highest = Setting("lp", 19000);
            lowL.Set(lowest, .7);
            lowR.Set(lowest, .7);
            highL.Set(highest, .7);
            highR.Set(highest, .7);
            for (int i = 0; i < total; i++)
            {
                lowL.Run(channel.L[i]);
                lowR.Run(channel.R[i]);
                highL.Run(lowL.High);
                highR.Run(lowR.High);
                float duckGain = 1 - duckAmount * pump[i], left = highL.Low * gainLeft * duckGain, right = highR.Low * gainRight * duckGain;
                dry.L[i] += left;
                dry.R[i] += right;
                hall[i] += (left + right) * reverbAmount;
                echo[i] += (left + right) * .5f * echoAmount;
            }
        }
        AddEchoAndReverb(score, dry, hall, echo);
        Master(score, dry, loops ? intro + loop : 0);
        if (!loops) return (null, FadeOut(dry));
        // The loop is the second repetition. The first one led into it without a seam, so its last moment replaces that of the loop and of the intro.
        var firstLoop = dry.Slice(intro, loop);
        var main = dry.Slice(intro + loop, loop);
        Crossfade(main, firstLoop);
        if (intro == 0) return (null, main);
        var introSound = dry.Slice(0, intro);
        Crossfade(introSound, firstLoop);
        return (introSound, main);
    }

    /// <summary>Crossfades the last 30 ms of a piece into the last 30 ms of another one.</summary>
    static void Crossfade(Stereo sound, Stereo other)
    {
        const int Length = Dsp.Rate * 3 / 100;
        for (int i = 1; i <= Length; i++)
        {
            float fraction = i / (float)Length;
            int index = sound.Length - Length + i - 1, otherIndex = other.Length - Length + i - 1;
            sound.L[index] += (other.L[otherIndex] - sound.L[index]) * fraction;
            sound.R[index] += (other.R[otherIndex] - sound.R[index]) * fraction;
        }
    }

    /// <summary>Returns for each sample how much the bass drum ducks the other instruments, between 0 and 1.</summary>
    static float[] Pump(IEnumerable<int> kicks, int total)
    {
        var amounts = new float[total];
        int length = (int)(.22 * Dsp.Rate), rise = Dsp.Rate / 250;
        foreach (int kick in kicks)
            for (int i = 0; i < length && kick + i < total; i++)
            {
                float x = i < rise ? i / (float)rise : 1 - (i - rise) / (float)(length - rise);
                amounts[kick + i] = Math.Max(amounts[kick + i], x * x * (3 - 2 * x));
            }
        return amounts;
    }

    static void Chorus(Stereo sound, float amount)
    {
        const int size = 2048;
        float[] left = new float[size], right = new float[size];
        for (int i = 0; i < sound.Length; i++)
        {
            left[i % size] = sound.L[i];
            right[i % size] = sound.R[i];
            double time = i / (double)Dsp.Rate;
            float Tap(float[] line, double ms)
            {
                double position = i - ms * .001 * Dsp.Rate + size * 4;
                int index = (int)position;
                float fraction = (float)(position - index);
                return i < size ? 0 : line[index % size] * (1 - fraction) + line[(index + 1) % size] * fraction;
            }
            float a = Tap(right, 14 + 4 * Dsp.Sin(time * .53)), b = Tap(left, 17 + 4 * Dsp.Sin(time * .47 + .3));
            sound.L[i] = (sound.L[i] + amount * a) * (1 - amount * .25f);
            sound.R[i] = (sound.R[i] + amount * b) * (1 - amount * .25f);
        }
    }

    static void AddEchoAndReverb(Score score, Stereo dry, float[] hall, float[] echo)
    {
        int delay = (int)(3 * score.StepSeconds * Dsp.Rate); // dotted eighths, alternating between left and right
        float[] left = new float[delay], right = new float[delay];
        StateVariableFilter filterLeft = default, filterRight = default, low = default;
        filterLeft.Set(3200, .7);
        filterRight.Set(2800, .7);
        low.Set(180, .7);
        var reverb = new Reverb(1.25, score.Hall, .3, 22);
        for (int i = 0; i < dry.Length; i++)
        {
            int index = i % delay;
            float echoLeft = left[index], echoRight = right[index];
            filterLeft.Run(echoRight);
            filterRight.Run(echoLeft);
            left[index] = echo[i] + filterLeft.Low * .42f;
            right[index] = filterRight.Low * .78f;
            dry.L[i] += echoLeft + echoRight * .2f;
            dry.R[i] += echoRight + echoLeft * .2f;
            low.Run(hall[i] * .5f + (echoLeft + echoRight) * .18f);
            reverb.Run(low.High, out float wetLeft, out float wetRight);
            dry.L[i] += wetLeft;
            dry.R[i] += wetRight;
        }
    }

    static void Master(Score score, Stereo sound, int measuredFrom)
    {
        Stereo Measured() => sound.Slice(measuredFrom, sound.Length - measuredFrom);
        sound.Scale(Dsp.Gain(-16 - Level.Integrated(Measured())));
        StateVariableFilter lowCutLeft = default, lowCutRight = default, airL = default, airR = default;
        lowCutLeft.Set(30, .7);
        lowCutRight.Set(30, .7);
        airL.Set(2000, .55);
        airR.Set(2000, .55);
        StateVariableFilter side = default;
        side.Set(220, .7);
        float sideGain = (Widening(Measured()) - 1) / 2;
        float power = 0, gain = 1, air = (float)score.Air;
        for (int i = 0; i < sound.Length; i++) // a slow compressor with a ratio of 2 above -15 dB
        {
            lowCutLeft.Run(sound.L[i]);
            lowCutRight.Run(sound.R[i]);
            airL.Run(lowCutLeft.High);
            airR.Run(lowCutRight.High);
            // Adds some treble and adjusts the stereo width above the bass.
            float left = lowCutLeft.High + air * airL.High, right = lowCutRight.High + air * airR.High;
            side.Run((left - right) * sideGain);
            left += side.High;
            right -= side.High;
            float currentPower = (left * left + right * right) * .5f;
            power += (currentPower > power ? .0015f : .0002f) * (currentPower - power);
            if (i % 16 == 0)
            {
                double excess = Dsp.Decibels(Math.Sqrt(power)) + 15;
                gain = excess > 0 ? Dsp.Gain(-excess / 2) : 1;
            }
            sound.L[i] = left * gain;
            sound.R[i] = right * gain;
        }
        Equalizer.Correct(sound, measuredFrom);
        sound.Scale(Dsp.Gain(score.Loud - Level.Integrated(Measured())));
        Level.Limit(sound, -3);
    }

    /// <summary>
    /// Returns the factor for the difference between the channels. It makes the music wide on headphones, but not too wide: a mono speaker
    /// adds both channels and would lose too much of the music.
    /// </summary>
    static float Widening(Stereo sound)
    {
        const double Wanted = -7;
        double middle = 0, sides = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            middle += (sound.L[i] + sound.R[i]) * (sound.L[i] + sound.R[i]);
            sides += (sound.L[i] - sound.R[i]) * (sound.L[i] - sound.R[i]);
        }
        return Math.Clamp(Dsp.Gain(Wanted) * (float)Math.Sqrt(middle / Math.Max(sides, 1e-9)), .5f, 1.7f);
    }

    /// <summary>Fades out and cuts off the inaudible end of the reverb, which takes seconds and would delay the next piece of music.</summary>
    static Stereo FadeOut(Stereo sound)
    {
        const float Inaudible = .03f;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound.L[end - 1]) + Math.Abs(sound.R[end - 1]) < Inaudible) end--;
        var faded = sound.Slice(0, end);
        int fade = Math.Min(end, Dsp.Rate / 2);
        for (int i = 0; i < fade; i++)
        {
            float gain = i / (float)fade;
            faded.L[end - 1 - i] *= gain;
            faded.R[end - 1 - i] *= gain;
        }
        return faded;
    }
}
