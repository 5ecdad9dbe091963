namespace Vell.SoundRenderer;

/// <summary>A sound effect, written as "[name] key=value ..." with its layers on the lines below.</summary>
/// <param name="Head">The settings after the name, which apply to the whole effect. They are written like those of a layer.</param>
public sealed record Effect(string Name, Layer Head, List<Layer> Layers)
{
    /// <summary>Reads a recipe file. Names in square brackets start an effect (or, in instruments.txt, an instrument).</summary>
    public static List<Effect> Load(string path)
    {
        var effects = new List<Effect>();
        Files.ReadRecipe(path, comment: "#", line =>
        {
            if (line[0] == '[')
            {
                int end = line.IndexOf(']');
                if (end < 0) throw new FormatException("] is missing after the name");
                if (effects.Exists(effect => effect.Name == line[1..end])) throw new FormatException($"{line[..(end + 1)]} appears twice");
                // The first word of a layer is its kind.
                effects.Add(new(line[1..end], new Layer("head " + line[(end + 1)..]), []));
            }
            else if (effects.Count == 0) throw new FormatException("a line with a [name] must come first");
            else effects[^1].Layers.Add(new Layer(line));
        });
        return effects;
    }

    /// <summary>
    /// Renders the effect in mono, at the loudness that it should have. Settings of the head:
    /// room (amount of reverb), size and tail (of the reverb), loud (loudness in LUFS, default -17), loop (length in seconds, for effects that loop).
    /// </summary>
    /// <param name="instruments">Returns the layers of an instrument by its name.</param>
    public Stereo Render(Func<string, IReadOnlyList<Layer>> instruments)
    {
        // The note is for layers that have no pitch or length of their own.
        var layersSound = Synth.Render(Layers, new Note(Midi: 72, Seconds: 1), seed: Name, instruments);
        double roomGain = Head.Number("room", .12), reverbSeconds = Head.Number("tail", .5), loopSeconds = Head.Number("loop", 0);
        // Leaves time for the reverb to fade after the end.
        var sound = new Stereo(layersSound.Length + (int)((roomGain > 0 ? reverbSeconds * 1.2 : 0) * Dsp.SampleRate));
        var reverb = new Reverb(Head.Number("size", .5), reverbSeconds, damping: .35, preDelayMs: 6);
        StateVariableFilter lowCut = default, treble = default, reverbInput = default;
        lowCut.Set(32, StateVariableFilter.NoResonance);
        reverbInput.Set(220, StateVariableFilter.NoResonance); // low frequencies get no reverb
        treble.Set(5500, .6);
        for (int i = 0; i < sound.Length; i++)
        {
            float input = i < layersSound.Length ? (layersSound.Left[i] + layersSound.Right[i]) * .5f : 0;
            reverbInput.Run(input);
            reverb.Run(reverbInput.High, out float reverbOutput, out _);
            lowCut.Run(input + reverbOutput * (float)roomGain);
            treble.Run(lowCut.High);
            sound.Left[i] = lowCut.High + treble.High * .7f; // adds some treble
        }
        if (loopSeconds > 0)
        {
            // What sounds beyond the end is added to the start, because it is heard there when the loop repeats.
            var wrapped = new Stereo((int)(loopSeconds * Dsp.SampleRate));
            for (int i = 0; i < sound.Length; i++)
                wrapped.Left[i % wrapped.Length] += sound.Left[i];
            sound = wrapped;
        }
        else sound = Trim(sound);
        Array.Copy(sound.Left, sound.Right, sound.Length);
        const double Ceiling = -1.8, LimiterRelease = .05;
        double target = Head.Number("loud", -17);
        // The limiter reduces the loudness, so that several passes are needed to reach the target. After the first pass, the gain rises by at most
        // 4 dB each time, because a sound with high peaks may never reach the target.
        for (int pass = 0; pass < 3; pass++)
        {
            double neededGain = target - Level.GetMomentaryLoudness(sound);
            sound.Scale(Dsp.Gain(Math.Clamp(neededGain, -60, pass == 0 ? 60 : 4)));
            if (loopSeconds == 0)
            {
                Level.Limit(sound, Ceiling, LimiterRelease);
                continue;
            }
            // Limits a loop as it will be heard, following itself.
            var repeated = new Stereo(2 * sound.Length);
            repeated.Add(sound, position: 0);
            repeated.Add(sound, position: sound.Length);
            Level.Limit(repeated, Ceiling, LimiterRelease);
            sound = repeated.Slice(sound.Length, sound.Length);
        }
        return sound;
    }

    /// <summary>Removes silence from the start and the end, and fades out.</summary>
    static Stereo Trim(Stereo sound)
    {
        const int SamplesKeptAtEnd = 200;
        float silence = sound.Peak() * .0015f;
        int end = sound.Length, start = 0;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) < silence) end--;
        while (start < end && Math.Abs(sound.Left[start]) < silence * .5f) start++;
        end = Math.Min(sound.Length, end + SamplesKeptAtEnd);
        var trimmed = sound.Slice(start, end - start);
        // At most 25 ms.
        int fade = Math.Min(trimmed.Length / 4, Dsp.SampleRate / 40);
        for (int i = 0; i < fade; i++)
            trimmed.Left[trimmed.Length - 1 - i] *= i / (float)fade;
        return trimmed;
    }
}
