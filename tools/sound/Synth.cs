namespace Vell.SoundRenderer;

/// <summary>
/// Renders the layers of a recipe. Every kind of layer is one way to make a tone:
/// osc (waves, FM, detuned voices), modal (struck bars, glass, bells), pluck (strings), noise, voice (creatures).
/// </summary>
public static class Synth
{
    const int Control = 16; // samples between two readings of the curves

    public static Stereo Render(IReadOnlyList<Layer> layers, Note note, string seed, Func<string, IReadOnlyList<Layer>> instruments)
    {
        var parts = new List<(Stereo Sound, int At)>();
        int index = 0;
        foreach (var layer in layers)
        {
            var rng = new Rng(seed + "/" + index++);
            var pitches = layer.Text("notes", layer.Text("p", "")).Split(',');
            double step = layer.Number("step", .08), fade = layer.Number("fade", 0);
            for (int i = 0; i < pitches.Length; i++)
            {
                double midi = pitches[i] == "" ? note.Midi : Pitch.Parse(pitches[i]);
                var own = note with
                {
                    Midi = midi,
                    Seconds = layer.Number("len", note.Seconds)
                };
                double gain = layer.Number("v", 0) + i * fade;
                float quieter = MathF.Pow(note.Velocity, (float)layer.Number("vel", 1));
                Stereo s = layer.Kind == "use"
                    ? Render(instruments(layer.Text("set", "")), own, seed + "/" + index + "." + i, instruments)
                    : Tone(layer, own, rng);
                s.Scale(Dsp.Gain(gain) * quieter);
                parts.Add((s, (int)((layer.Number("at", 0) + i * step) * Dsp.Rate)));
            }
        }
        var sum = new Stereo(parts.Max(p => p.At + p.Sound.Length));
        foreach (var (s, at) in parts)
            sum.Add(s, at);
        return sum;
    }

    static Stereo Tone(Layer y, Note n, Rng rng)
    {
        double attack = y.Number("a", .002), decay = y.Number("d", .3), sustain = y.Number("s", 0), release = y.Number("r", .05);
        double gate = n.Seconds;
        double total = sustain > 0 ? gate + release * 6 : Math.Min(attack + decay * 7.5, gate + release * 6);
        if (y.Kind is "modal" or "pluck") total = Math.Min(attack + decay * 7, gate + release * 6);
        var s = new Stereo(Math.Max(64, (int)(total * Dsp.Rate)));
        switch (y.Kind)
        {
            case "osc":
                Oscillators(y, n, rng, s);
                break;
            case "modal":
                Modal(y, n, rng, s, decay);
                break;
            case "pluck":
                Pluck(y, n, rng, s, decay);
                break;
            case "noise":
                Noise(y, rng, s);
                break;
            case "voice":
                Voice(y, n, rng, s);
                break;
            default:
                throw new FormatException("unknown layer: " + y.Source);
        }
        Shape(y, n, s, attack, decay, sustain, release, gate);
        return s;
    }

    /// <summary>Filters, drive, tremolo, envelope and place between left and right, alike for all kinds.</summary>
    static void Shape(Layer y, Note n, Stereo s, double attack, double decay, double sustain, double release, double gate)
    {
        Curve? lp = y.Curve("lp"), lpk = y.Curve("lpk"), hp = y.Curve("hp"), bp = y.Curve("bp");
        double q = y.Number("q", .8), hz = Dsp.Frequency(n.Midi), drive = y.Number("drive", 0);
        double open = Math.Pow(n.Velocity, .7); // soft notes are darker
        var trem = y.List("trem");
        float pan = (float)y.Number("pan", 0), gl = MathF.Sqrt(1 - Math.Max(0, pan)), gr = MathF.Sqrt(1 + Math.Min(0, pan));
        bool struck = y.Kind is "modal" or "pluck"; // these fade by themselves
        Svf l1 = default, r1 = default, l2 = default, r2 = default, l3 = default, r3 = default;
        float shape = (float)Math.Pow(10, drive / 20), unshape = drive > 0 ? 1 / Dsp.Saturate(shape * .8f) * .8f : 1;
        double level = 0, decayStep = Math.Exp(-1 / (decay * Dsp.Rate)), releaseStep = Math.Exp(-1 / (release * Dsp.Rate)), env = 1;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Dsp.Rate;
            if (i % Control == 0)
            {
                if (lp != null)
                {
                    double f = lp.At(t) * open;
                    l1.Set(f, q);
                    r1.Set(f, q);
                }
                if (lpk != null)
                {
                    double f = lpk.At(t) * hz * open;
                    l1.Set(f, q);
                    r1.Set(f, q);
                }
                if (bp != null)
                {
                    l2.Set(bp.At(t), q);
                    r2.Set(bp.At(t), q);
                }
                if (hp != null)
                {
                    l3.Set(hp.At(t), .7);
                    r3.Set(hp.At(t), .7);
                }
            }
            float l = s.L[i], r = s.R[i];
            if (lp != null || lpk != null)
            {
                l1.Run(l);
                r1.Run(r);
                l = l1.Low;
                r = r1.Low;
            }
            if (bp != null)
            {
                l2.Run(l);
                r2.Run(r);
                l = l2.Band;
                r = r2.Band;
            }
            if (hp != null)
            {
                l3.Run(l);
                r3.Run(r);
                l = l3.High;
                r = r3.High;
            }
            if (drive > 0)
            {
                l = Dsp.Saturate(l * shape) * unshape;
                r = Dsp.Saturate(r * shape) * unshape;
            }
            if (t < attack)
            {
                double x = t / attack;
                level = x * x * (3 - 2 * x);
            }
            else if (struck)
                level = 1;
            else
            {
                env *= decayStep;
                level = sustain + (1 - sustain) * env;
            }
            if (t > gate)
            {
                level *= Math.Exp(-(t - gate) / release);
            }
            float g = (float)level;
            int tail = s.Length - i;
            if (tail < 400) g *= tail / 400f;
            if (trem.Length > 1) g *= 1 - (float)trem[1] * (.5f + .5f * Dsp.Sin(t * trem[0]));
            s.L[i] = l * g * gl;
            s.R[i] = r * g * gr;
        }
    }

    /// <summary>
    /// Pitch over time in semitones against the note: bend curve, slide from the note before, vibrato "rate:depth:delay".
    /// </summary>
    static Func<double, double> Bend(Layer y, Note n)
    {
        var bend = y.Curve("bend");
        var vib = y.List("vib");
        double glide = y.Number("glide", 0);
        double slide = glide > 0 && !double.IsNaN(n.From) ? Math.Clamp(n.From - n.Midi, -1.5, 1.5) : 0; // a singer's scoop, not a siren
        return t =>
        {
            double b = bend?.At(t) ?? 0;
            if (slide != 0) b += slide * Math.Exp(-t / glide);
            if (vib.Length > 1)
            {
                double delay = vib.Length > 2 ? vib[2] : 0, grow = delay > 0 ? Math.Clamp((t - delay) / delay, 0, 1) : 1;
                if (grow > 0) b += vib[1] * grow * Dsp.Sin(t * vib[0]);
            }
            return b;
        };
    }

    static float GetEdgeCorrection(double phase, double inc) // rounds the corner of a saw or pulse (PolyBLEP)
    {
        if (phase < inc)
        {
            double x = phase / inc;
            return (float)(x + x - x * x - 1);
        }
        if (phase > 1 - inc)
        {
            double x = (phase - 1) / inc;
            return (float)(x * x + x + x + 1);
        }
        return 0;
    }

    static void Oscillators(Layer y, Note n, Rng rng, Stereo s)
    {
        int voices = (int)y.Number("voices", 1);
        double spread = y.Number("spread", 10), ratio = y.Number("x", 1), pw = y.Number("pw", .5), fm = y.Number("fm", 0);
        var index = y.Curve("fmi");
        string wave = y.Text("wave", "sine");
        float wide = (float)y.Number("wide", .8), gain = 1 / MathF.Sqrt(voices);
        var bend = Bend(y, n);
        for (int v = 0; v < voices; v++)
        {
            double place = voices == 1 ? 0 : 2.0 * v / (voices - 1) - 1;
            double hz = Dsp.Frequency(n.Midi + place * spread / 100 + (voices > 1 ? rng.Bipolar() * spread / 600 : 0)) * ratio;
            double phase = voices == 1 ? 0 : rng.Next(), fmPhase = 0, inc = 0, fmInc = 0;
            float depth = 0;
            // Neighbours in pitch sit on opposite sides, so that the chord of voices is wide but balanced.
            float side = voices == 1 ? 0 : (v % 2 == 0 ? 1 : -1) * wide * (.4f + .6f * (float)Math.Abs(place));
            float gl = gain * MathF.Sqrt((1 - side)), gr = gain * MathF.Sqrt(1 + side);
            for (int i = 0; i < s.Length; i++)
            {
                if (i % Control == 0)
                {
                    double t = i / (double)Dsp.Rate;
                    inc = Math.Min(.45, hz * Math.Pow(2, bend(t) / 12) / Dsp.Rate);
                    fmInc = inc * fm;
                    if (fm > 0) depth = (float)(index?.At(t) ?? 1) * (float)Math.Pow(n.Velocity, .6);
                }
                phase += inc;
                if (phase >= 1) phase -= 1;
                float x;
                switch (wave)
                {
                    case "saw":
                        x = (float)(2 * phase - 1) - GetEdgeCorrection(phase, inc);
                        x *= .7f;
                        break;
                    case "pulse":
                        double other = phase + 1 - pw;
                        if (other >= 1) other -= 1;
                        x = ((phase < pw ? 1 : -1) + GetEdgeCorrection(phase, inc) - GetEdgeCorrection(other, inc) + 1 - 2 * (float)pw) * .6f;
                        break;
                    case "tri":
                        x = (float)(4 * Math.Abs(Math.Abs(phase - .25) - .5) - 1);
                        break;
                    default:
                        if (fm > 0)
                        {
                            fmPhase += fmInc;
                            if (fmPhase >= 1) fmPhase -= 1;
                            x = Dsp.Sin(phase + depth * Dsp.Sin(fmPhase) / (2 * Math.PI));
                        }
                        else x = Dsp.Sin(phase);
                        break;
                }
                s.L[i] += x * gl;
                s.R[i] += x * gr;
            }
        }
    }

    /// <summary>Partials of struck bodies: frequency ratio, loudness, length of ringing.</summary>
    static readonly Dictionary<string, (double, double, double)[]> Bodies = new()
    {
        ["marimba"] = [(1, 1, 1), (3.93, .28, .28), (9.3, .1, .1), (2.01, .06, .5)],
        ["kalimba"] = [(1, 1, 1), (2.0, .12, .6), (5.4, .16, .14), (6.3, .08, .1), (11.2, .04, .06)],
        ["celesta"] = [(1, 1, 1), (2, .22, .8), (4.02, .25, .42), (8.1, .08, .15), (12.2, .03, .08)],
        ["glass"] = [(1, 1, 1), (2.32, .42, .7), (4.25, .3, .42), (6.63, .16, .28), (9.38, .08, .16)],
        ["crystal"] = [(1, 1, 1), (2.003, .4, .75), (3.01, .22, .55), (5.02, .2, .33), (7.03, .1, .2), (10.1, .05, .12)],
        ["bell"] = [(.5, .35, 1.3), (1, 1, 1), (1.19, .4, .8), (1.5, .25, .7), (2, .6, .62), (2.52, .25, .45),
            (3.01, .28, .35), (4.1, .18, .25), (5.4, .1, .16)],
        ["metal"] = [(1, 1, 1), (1.47, .7, .9), (2.09, .65, .75), (2.56, .5, .6), (3.39, .45, .5),
            (4.08, .35, .4), (5.1, .25, .3), (6.33, .2, .22)],
        ["wood"] = [(1, 1, 1), (2.57, .55, .6), (4.2, .3, .4), (6.1, .18, .25)],
        ["drum"] = [(1, 1, 1), (1.59, .55, .7), (2.14, .35, .55), (2.3, .3, .5), (2.65, .2, .4), (2.92, .18, .35)],
    };

    static void Modal(Layer y, Note n, Rng rng, Stereo s, double decay)
    {
        double bright = y.Number("bright", 0), ratio = y.Number("x", 1);
        var bend = Bend(y, n);
        foreach (var (r, level, length) in Bodies[y.Text("set", "marimba")])
        {
            double hz = Dsp.Frequency(n.Midi) * ratio * r * (1 + rng.Bipolar() * .0012);
            if (hz > 16000) continue;
            float g = (float)(level * Math.Pow(r, bright) * (r > 1.2 ? Math.Pow(n.Velocity, .5) : 1)), side = rng.Bipolar() * .35f;
            // Two bodies a hair apart in pitch, one on each side: the tone shimmers as a real one does.
            double phase = 0, twin = 0, inc = 0, apart = 1 + (.0012 + .0008 * rng.Next()) * Math.Min(1, 600 / hz + .35);
            double fall = Math.Exp(-1 / (decay * length * Dsp.Rate)), env = 1;
            float gl = g * (1 - side), gr = g * (1 + side);
            for (int i = 0; i < s.Length && env > 1e-4; i++)
            {
                if (i % Control == 0) inc = hz * Math.Pow(2, bend(i / (double)Dsp.Rate) / 12) / Dsp.Rate;
                phase += inc;
                twin += inc * apart;
                env *= fall;
                s.L[i] += Dsp.Sin(phase) * (float)env * gl;
                s.R[i] += Dsp.Sin(twin) * (float)env * gr;
            }
        }
    }

    /// <summary>A plucked string: a burst of noise runs round a delay line and is softened at each turn.</summary>
    static void Pluck(Layer y, Note n, Rng rng, Stereo s, double decay)
    {
        double hz = Dsp.Frequency(n.Midi) * y.Number("x", 1), damp = y.Number("damp", .35), pick = y.Number("pick", .18);
        double bright = Math.Clamp(y.Number("bright", .6) * Math.Pow(n.Velocity, .5), .05, 1);
        double period = Dsp.Rate / hz - damp;
        int size = (int)period;
        float fraction = (float)(period - size), keep = (float)Math.Pow(10, -3 / (decay * 4.6 * hz));
        var line = new float[size + 2];
        float soft = 0, mean = 0;
        for (int i = 0; i <= size; i++)
        {
            soft += (float)bright * (rng.Bipolar() - soft);
            line[i] = soft;
            mean += soft;
        }
        mean /= size + 1;
        var excited = (float[])line.Clone();
        int comb = Math.Max(1, (int)(size * pick));
        for (int i = 0; i <= size; i++)
            line[i] = (excited[i] - mean) - .9f * (excited[(i + size + 1 - comb) % (size + 1)] - mean);
        float loudest = line.Max(Math.Abs);
        for (int i = 0; i <= size; i++)
            line[i] /= loudest;
        int at = 0;
        float before = 0, last = 0;
        int count = size + 1;
        for (int i = 0; i < s.Length; i++)
        {
            float x = line[at], tuned = x * (1 - fraction) + before * fraction;
            before = x;
            float next = (float)(1 - damp) * tuned + (float)damp * last;
            last = tuned;
            line[at] = next * keep;
            at = (at + 1) % count;
            s.L[i] = s.R[i] = tuned;
        }
    }

    static void Noise(Layer y, Rng rng, Stereo s)
    {
        bool pink = y.Text("color", "white") == "pink";
        double dust = y.Number("dust", 0);
        float wide = (float)y.Number("wide", .6);
        float[] a = new float[3], b = new float[3];
        float Colour(float w, float[] z)
        {
            if (!pink) return w * .5f;
            z[0] = .997f * z[0] + .03f * w;
            z[1] = .96f * z[1] + .08f * w;
            z[2] = .57f * z[2] + .2f * w;
            return z[0] + z[1] + z[2] + .05f * w;
        }
        for (int i = 0; i < s.Length; i++)
        {
            float m, d;
            if (dust > 0)
            {
                m = rng.Next() < dust / Dsp.Rate ? rng.Bipolar() * 6 : 0;
                d = 0;
            }
            else
            {
                m = rng.Bipolar();
                d = rng.Bipolar() * wide;
            }
            s.L[i] = Colour(dust > 0 ? m : m + d, a);
            s.R[i] = Colour(dust > 0 ? m : m - d, b);
        }
    }

    static readonly Dictionary<char, double[]> Vowels = new()
    {
        ['a'] = [760, 1250, 2600, 1, .5, .22],
        ['e'] = [480, 1900, 2550, 1, .4, .25],
        ['i'] = [300, 2250, 3000, 1, .3, .2],
        ['o'] = [450, 840, 2500, 1, .5, .1],
        ['u'] = [320, 700, 2300, 1, .35, .06],
        ['r'] = [430, 1100, 1500, 1, .5, .3],
        ['m'] = [250, 1000, 2200, 1, .1, .03],
    };

    /// <summary>A creature's call: a rough throat tone through a mouth that changes its vowels.</summary>
    static void Voice(Layer y, Note n, Rng rng, Stereo s)
    {
        var path = y.Text("vowels", "a>o").Split('>');
        double size = y.Number("size", 1);
        static double TimeOf(string vowel, int index) =>
            vowel.Contains(':') ? Curve.Number(vowel[(vowel.IndexOf(':') + 1)..]) : index * .12;
        var mouth = path.Select((p, i) => (Time: TimeOf(p, i), Shape: Vowels[p[0]])).ToArray();
        var growl = y.List("growl");
        double breath = y.Number("breath", .1);
        var bend = Bend(y, n);
        double phase = 0, inc = 0, wobble = 0;
        float noise = 0;
        Svf f1 = default, f2 = default, f3 = default, under = default;
        float g1 = 1, g2 = 1, g3 = 1;
        under.Set(Dsp.Frequency(n.Midi) * 1.5, .7);
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Dsp.Rate;
            if (i % Control == 0)
            {
                wobble += .05 * (rng.Bipolar() * .9 - wobble);
                inc = Math.Min(.4, Dsp.Frequency(n.Midi + bend(t) + wobble) / Dsp.Rate);
                int k = 0;
                while (k < mouth.Length - 2 && t > mouth[k + 1].Time) k++;
                var from = mouth[k];
                var to = mouth[Math.Min(k + 1, mouth.Length - 1)];
                double x = to.Time > from.Time ? Math.Clamp((t - from.Time) / (to.Time - from.Time), 0, 1) : 0;
                x = x * x * (3 - 2 * x);
                double F(int j) => from.Shape[j] + (to.Shape[j] - from.Shape[j]) * x;
                f1.Set(F(0) * size, 6);
                f2.Set(F(1) * size, 9);
                f3.Set(F(2) * size, 10);
                g1 = (float)F(3);
                g2 = (float)F(4) * 1.4f;
                g3 = (float)F(5) * 1.4f;
            }
            phase += inc;
            if (phase >= 1) phase -= 1;
            float throat = (float)(2 * phase - 1) - GetEdgeCorrection(phase, inc);
            noise = rng.Bipolar();
            float source = throat * (float)(1 - breath) + noise * (float)breath * (1 - (float)phase);
            if (growl.Length > 1) source *= 1 - (float)growl[1] * (.5f + .5f * Dsp.Sin(t * growl[0] + .2f * wobble));
            f1.Run(source);
            f2.Run(source);
            f3.Run(source);
            under.Run(source);
            s.L[i] = s.R[i] = 1.6f * (f1.Band * g1 + f2.Band * g2 + f3.Band * g3) + .18f * under.Low;
        }
    }
}
