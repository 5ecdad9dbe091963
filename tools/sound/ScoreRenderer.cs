namespace Vell.SoundRenderer;

/// <summary>Plays a score: every instrument through its own small effects, then room, echo and a gentle master.</summary>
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

        IEnumerable<(Event Event, int At)> Timeline(string part)
        {
            static int At(Event e) => (int)(e.Start * Dsp.Rate);
            foreach (var e in score.Events(part, score.Intro))
                yield return (e, At(e));
            foreach (var e in score.Events(part, score.Once))
                yield return (e, At(e));
            foreach (var e in score.Events(part, score.Loop))
            {
                yield return (e, intro + At(e));
                yield return (e, intro + loop + At(e));
            }
        }

        var pump = Pump(score.Parts.Keys.Where(k => k == "kick").SelectMany(Timeline).Select(t => t.At), total);
        foreach (var (part, (patch, set)) in score.Parts)
        {
            double Set(string key, double otherwise) => set.TryGetValue(key, out var v) ? Curve.Number(v) : otherwise;
            var layers = instruments(patch);
            var channel = new Stereo(total);
            var cache = new Dictionary<string, Stereo>();
            int turn = 0;
            bool slides = layers.Any(l => l.Has("glide"));
            foreach (var (e, at) in Timeline(part))
            {
                var v = MathF.Round(e.Velocity * 12) / 12;
                string key = $"{e.Midi}/{Math.Round(e.Length, 2)}/{v}/{(slides ? e.From : 0)}/{turn++ % 3}";
                if (!cache.TryGetValue(key, out var sound))
                {
                    var note = new Note(e.Midi, Math.Round(e.Length, 2), Math.Clamp(v, .08f, 1.2f), e.From);
                    cache[key] = sound = Synth.Render(layers, note, patch + key, instruments);
                }
                channel.Add(sound, at, Math.Clamp(e.Velocity / Math.Max(v, .01f), .5f, 2));
            }
            if (set.ContainsKey("chorus")) Chorus(channel, (float)Set("chorus", 0));
            // v is the loudness of the part by itself, so a mix can be written down in numbers.
            float gain = Dsp.Gain(Set("v", -24) - Level.Integrated(loops ? channel.Slice(intro + loop, loop) : channel));
            float pan = (float)Set("pan", 0), room = (float)Set("rev", .15), repeat = (float)Set("echo", 0), duck = (float)Set("duck", 0);
            float gl = gain * MathF.Sqrt(1 - Math.Max(0, pan)), gr = gain * MathF.Sqrt(1 + Math.Min(0, pan));
            Svf lowL = default, lowR = default, highL = default, highR = default;
            double cut = Set("hp", 20), top = Set("lp", 19000);
            lowL.Set(cut, .7);
            lowR.Set(cut, .7);
            highL.Set(top, .7);
            highR.Set(top, .7);
            for (int i = 0; i < total; i++)
            {
                lowL.Run(channel.L[i]);
                lowR.Run(channel.R[i]);
                highL.Run(lowL.High);
                highR.Run(lowR.High);
                float d = 1 - duck * pump[i], l = highL.Low * gl * d, r = highR.Low * gr * d;
                dry.L[i] += l;
                dry.R[i] += r;
                hall[i] += (l + r) * room;
                echo[i] += (l + r) * .5f * repeat;
            }
        }
        AddEchoAndReverb(score, dry, hall, echo);
        Master(score, dry, loops ? intro + loop : 0);
        if (!loops) return (null, FadeOut(dry));
        // The loop is the second round. What was played just before it, the end of the first, leads into it without a seam.
        var before = dry.Slice(intro, loop);
        var main = dry.Slice(intro + loop, loop);
        Crossfade(main, before);
        if (intro == 0) return (null, main);
        var first = dry.Slice(0, intro);
        Crossfade(first, before);
        return (first, main);
    }

    /// <summary>Gives a piece the last moment of another.</summary>
    static void Crossfade(Stereo s, Stereo other)
    {
        const int Length = Dsp.Rate * 3 / 100;
        for (int i = 1; i <= Length; i++)
        {
            float x = i / (float)Length;
            int a = s.Length - Length + i - 1, b = other.Length - Length + i - 1;
            s.L[a] += (other.L[b] - s.L[a]) * x;
            s.R[a] += (other.R[b] - s.R[a]) * x;
        }
    }

    /// <summary>How far the bass drum pushes the other instruments back, 0 to 1.</summary>
    static float[] Pump(IEnumerable<int> kicks, int total)
    {
        var p = new float[total];
        int length = (int)(.22 * Dsp.Rate), rise = Dsp.Rate / 250;
        foreach (int k in kicks)
            for (int i = 0; i < length && k + i < total; i++)
            {
                float x = i < rise ? i / (float)rise : 1 - (i - rise) / (float)(length - rise);
                p[k + i] = Math.Max(p[k + i], x * x * (3 - 2 * x));
            }
        return p;
    }

    static void Chorus(Stereo s, float amount)
    {
        const int size = 2048;
        float[] l = new float[size], r = new float[size];
        for (int i = 0; i < s.Length; i++)
        {
            l[i % size] = s.L[i];
            r[i % size] = s.R[i];
            double t = i / (double)Dsp.Rate;
            float Tap(float[] line, double ms)
            {
                double p = i - ms * .001 * Dsp.Rate + size * 4;
                int k = (int)p;
                float f = (float)(p - k);
                return i < size ? 0 : line[k % size] * (1 - f) + line[(k + 1) % size] * f;
            }
            float a = Tap(r, 14 + 4 * Dsp.Sin(t * .53)), b = Tap(l, 17 + 4 * Dsp.Sin(t * .47 + .3));
            s.L[i] = (s.L[i] + amount * a) * (1 - amount * .25f);
            s.R[i] = (s.R[i] + amount * b) * (1 - amount * .25f);
        }
    }

    static void AddEchoAndReverb(Score score, Stereo dry, float[] hall, float[] echo)
    {
        int delay = (int)(3 * score.StepSeconds * Dsp.Rate); // dotted eighths, from side to side
        float[] left = new float[delay], right = new float[delay];
        Svf fl = default, fr = default, low = default;
        fl.Set(3200, .7);
        fr.Set(2800, .7);
        low.Set(180, .7);
        var reverb = new Reverb(1.25, score.Hall, .3, 22);
        for (int i = 0; i < dry.Length; i++)
        {
            int k = i % delay;
            float a = left[k], b = right[k];
            fl.Run(b);
            fr.Run(a);
            left[k] = echo[i] + fl.Low * .42f;
            right[k] = fr.Low * .78f;
            dry.L[i] += a + b * .2f;
            dry.R[i] += b + a * .2f;
            low.Run(hall[i] * .5f + (a + b) * .18f);
            reverb.Run(low.High, out float wl, out float wr);
            dry.L[i] += wl;
            dry.R[i] += wr;
        }
    }

    static void Master(Score score, Stereo s, int judgedFrom)
    {
        Stereo Judged() => s.Slice(judgedFrom, s.Length - judgedFrom);
        s.Scale(Dsp.Gain(-16 - Level.Integrated(Judged())));
        Svf l = default, r = default, airL = default, airR = default;
        l.Set(30, .7);
        r.Set(30, .7);
        airL.Set(2000, .55);
        airR.Set(2000, .55);
        Svf side = default;
        side.Set(220, .7);
        float widen = (Widening(Judged()) - 1) / 2;
        float power = 0, gain = 1, air = (float)score.Air;
        for (int i = 0; i < s.Length; i++) // glue: a slow compressor of ratio 2 above -15 dB
        {
            l.Run(s.L[i]);
            r.Run(s.R[i]);
            airL.Run(l.High);
            airR.Run(r.High);
            // A little air, and the right width above the bass.
            float a = l.High + air * airL.High, b = r.High + air * airR.High;
            side.Run((a - b) * widen);
            a += side.High;
            b -= side.High;
            float now = (a * a + b * b) * .5f;
            power += (now > power ? .0015f : .0002f) * (now - power);
            if (i % 16 == 0)
            {
                double over = Dsp.Decibels(Math.Sqrt(power)) + 15;
                gain = over > 0 ? Dsp.Gain(-over / 2) : 1;
            }
            s.L[i] = a * gain;
            s.R[i] = b * gain;
        }
        Equalizer.Correct(s, judgedFrom);
        s.Scale(Dsp.Gain(score.Loud - Level.Integrated(Judged())));
        Level.Limit(s, -3);
    }

    /// <summary>
    /// What the difference between the sides is multiplied by: wide for headphones, but a telephone adds both sides up, and of what is wider
    /// than this too much would be lost there.
    /// </summary>
    static float Widening(Stereo s)
    {
        const double Wanted = -7;
        double middle = 0, sides = 0;
        for (int i = 0; i < s.Length; i++)
        {
            middle += (s.L[i] + s.R[i]) * (s.L[i] + s.R[i]);
            sides += (s.L[i] - s.R[i]) * (s.L[i] - s.R[i]);
        }
        return Math.Clamp(Dsp.Gain(Wanted) * (float)Math.Sqrt(middle / Math.Max(sides, 1e-9)), .5f, 1.7f);
    }

    /// <summary>The hall rings on for seconds that nobody hears, and other music would wait for its end.</summary>
    static Stereo FadeOut(Stereo s)
    {
        const float Inaudible = .03f;
        int end = s.Length;
        while (end > 1 && Math.Abs(s.L[end - 1]) + Math.Abs(s.R[end - 1]) < Inaudible) end--;
        var t = s.Slice(0, end);
        int fade = Math.Min(end, Dsp.Rate / 2);
        for (int i = 0; i < fade; i++)
        {
            float g = i / (float)fade;
            t.L[end - 1 - i] *= g;
            t.R[end - 1 - i] *= g;
        }
        return t;
    }
}
