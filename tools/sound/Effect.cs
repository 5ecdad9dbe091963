namespace Vell.SoundRenderer;

/// <summary>A sound effect, written as "[name] key=value ..." with its layers on the lines below.</summary>
public sealed record Effect(string Name, Layer Head, List<Layer> Layers)
{
    /// <summary>Reads a recipe file. Names in square brackets start an effect (or, in instruments.txt, an instrument).</summary>
    public static List<Effect> Load(string path)
    {
        var effects = new List<Effect>();
        foreach (var raw in File.ReadLines(path))
        {
            var line = raw.Split(" #")[0].Trim();
            if (line == "" || line[0] == '#') continue;
            if (line[0] == '[')
            {
                int end = line.IndexOf(']');
                effects.Add(new(line[1..end], new Layer("head " + line[(end + 1)..]), []));
            }
            else effects[^1].Layers.Add(new Layer(line));
        }
        return effects;
    }

    /// <summary>
    /// Renders the effect in mono, at the loudness that it should have. Settings of the head:
    /// room (amount of reverb), size and tail (of the reverb), loud (loudness, default -17), loop (length in seconds, for effects that loop).
    /// </summary>
    public Stereo Render(Func<string, IReadOnlyList<Layer>> instruments)
    {
        var dry = Synth.Render(Layers, new Note(72, 1), Name, instruments);
        double room = Head.Number("room", .12), tail = Head.Number("tail", .5), loop = Head.Number("loop", 0);
        var sound = new Stereo(dry.Length + (int)((room > 0 ? tail * 1.2 : 0) * Dsp.Rate));
        var reverb = new Reverb(Head.Number("size", .5), tail, .35, 6);
        StateVariableFilter rumble = default, air = default, send = default;
        rumble.Set(32, .7);
        send.Set(220, .7); // low frequencies get no reverb
        air.Set(5500, .6);
        for (int i = 0; i < sound.Length; i++)
        {
            float input = i < dry.Length ? (dry.L[i] + dry.R[i]) * .5f : 0;
            send.Run(input);
            reverb.Run(send.High, out float wet, out _);
            rumble.Run(input + wet * (float)room);
            air.Run(rumble.High);
            sound.L[i] = rumble.High + air.High * .7f; // adds some treble
        }
        if (loop > 0)
        {
            // What sounds beyond the end is added to the start, because it is heard there when the loop repeats.
            var wrapped = new Stereo((int)(loop * Dsp.Rate));
            for (int i = 0; i < sound.Length; i++)
                wrapped.L[i % wrapped.Length] += sound.L[i];
            sound = wrapped;
        }
        else sound = Trim(sound);
        Array.Copy(sound.L, sound.R, sound.Length);
        double target = Head.Number("loud", -17);
        for (int pass = 0; pass < 3; pass++) // the limiter reduces the loudness, so that several passes are needed to reach the target
        {
            sound.Scale(Dsp.Gain(Math.Clamp(target - Level.Momentary(sound), -60, pass == 0 ? 60 : 4)));
            if (loop == 0)
            {
                Level.Limit(sound, -1.8, .05);
                continue;
            }
            var twice = new Stereo(2 * sound.Length); // a loop is limited as it will be heard, repeating itself
            twice.Add(sound, 0);
            twice.Add(sound, sound.Length);
            Level.Limit(twice, -1.8, .05);
            sound = twice.Slice(sound.Length, sound.Length);
        }
        return sound;
    }

    static Stereo Trim(Stereo sound)
    {
        float floor = sound.Peak() * .0015f;
        int end = sound.Length, start = 0;
        while (end > 1 && Math.Abs(sound.L[end - 1]) < floor) end--;
        while (start < end && Math.Abs(sound.L[start]) < floor * .5f) start++;
        end = Math.Min(sound.Length, end + 200);
        var trimmed = sound.Slice(start, end - start);
        int fade = Math.Min(trimmed.Length / 4, Dsp.Rate / 40);
        for (int i = 0; i < fade; i++)
            trimmed.L[trimmed.Length - 1 - i] *= i / (float)fade;
        return trimmed;
    }
}
