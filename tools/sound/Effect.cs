namespace Vell.SoundRenderer;

/// <summary>One effect: "[name] key=value ..." and its layers below.</summary>
public sealed record Effect(string Name, Layer Head, List<Layer> Layers)
{
    /// <summary>Reads a recipe file. Names in square brackets start an effect (or, in instruments.txt, an instrument).</summary>
    public static List<Effect> Load(string path)
    {
        var all = new List<Effect>();
        foreach (var raw in File.ReadLines(path))
        {
            var line = raw.Split(" #")[0].Trim();
            if (line == "" || line[0] == '#') continue;
            if (line[0] == '[')
            {
                int end = line.IndexOf(']');
                all.Add(new(line[1..end], new Layer("head " + line[(end + 1)..]), []));
            }
            else all[^1].Layers.Add(new Layer(line));
        }
        return all;
    }

    /// <summary>
    /// Renders to one channel, matched in loudness. Settings of the head:
    /// room (how much echo of a room), size and tail (of that room), loud (loudness, default -17), loop (seconds; makes a loop).
    /// </summary>
    public Stereo Render(Func<string, IReadOnlyList<Layer>> instruments)
    {
        var dry = Synth.Render(Layers, new Note(72, 1), Name, instruments);
        double room = Head.Number("room", .12), tail = Head.Number("tail", .5), loop = Head.Number("loop", 0);
        var s = new Stereo(dry.Length + (int)((room > 0 ? tail * 1.2 : 0) * Dsp.Rate));
        var reverb = new Reverb(Head.Number("size", .5), tail, .35, 6);
        Svf rumble = default, air = default, send = default;
        rumble.Set(32, .7);
        send.Set(220, .7); // what is deep doesn't ring on
        air.Set(5500, .6);
        for (int i = 0; i < s.Length; i++)
        {
            float x = i < dry.Length ? (dry.L[i] + dry.R[i]) * .5f : 0;
            send.Run(x);
            reverb.Run(send.High, out float wet, out _);
            rumble.Run(x + wet * (float)room);
            air.Run(rumble.High);
            s.L[i] = rumble.High + air.High * .7f; // a little air on top of everything
        }
        if (loop > 0)
        {
            // What rings on past the end belongs to the start of the next round.
            var round = new Stereo((int)(loop * Dsp.Rate));
            for (int i = 0; i < s.Length; i++)
                round.L[i % round.Length] += s.L[i];
            s = round;
        }
        else s = Trim(s);
        Array.Copy(s.L, s.R, s.Length);
        double target = Head.Number("loud", -17);
        for (int pass = 0; pass < 3; pass++) // the limiter takes some loudness away, so come closer step by step
        {
            s.Scale(Dsp.Gain(Math.Clamp(target - Level.Momentary(s), -60, pass == 0 ? 60 : 4)));
            if (loop == 0)
            {
                Level.Limit(s, -1.8, .05);
                continue;
            }
            var twice = new Stereo(2 * s.Length); // a loop is limited as it will be heard: following itself
            twice.Add(s, 0);
            twice.Add(s, s.Length);
            Level.Limit(twice, -1.8, .05);
            s = twice.Slice(s.Length, s.Length);
        }
        return s;
    }

    static Stereo Trim(Stereo s)
    {
        float floor = s.Peak() * .0015f;
        int end = s.Length, start = 0;
        while (end > 1 && Math.Abs(s.L[end - 1]) < floor) end--;
        while (start < end && Math.Abs(s.L[start]) < floor * .5f) start++;
        end = Math.Min(s.Length, end + 200);
        var t = s.Slice(start, end - start);
        int fade = Math.Min(t.Length / 4, Dsp.Rate / 40);
        for (int i = 0; i < fade; i++)
            t.L[t.Length - 1 - i] *= i / (float)fade;
        return t;
    }
}
