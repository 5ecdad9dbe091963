using System.Diagnostics;

namespace Vell.SoundRenderer;

/// <summary>
/// Renders the layers of a recipe. Each kind of layer generates its tone in another way:
/// osc (waves, FM, detuned voices), modal (struck bars, glass, bells), pluck (strings), noise, voice (creatures).
/// </summary>
public static class Synth
{
    /// <summary>The number of samples after which values that change slowly are computed again, such as pitch and filters.</summary>
    const int SamplesPerUpdate = 16;

    /// <summary>Renders all layers together. recipes/HOWTO.md explains their settings.</summary>
    /// <param name="note">The note for all layers that have no pitch or length of their own.</param>
    /// <param name="seed">Determines all random numbers: the same text gives the same sound.</param>
    /// <param name="instruments">Returns the layers of an instrument by its name.</param>
    public static Stereo Render(IReadOnlyList<Layer> layers, Note note, string seed, Func<string, IReadOnlyList<Layer>> instruments)
    {
        if (layers.Count == 0) throw new FormatException("a sound needs at least one layer");
        var parts = new List<(Stereo Sound, int Position)>();
        int index = 0;
        foreach (var layer in layers)
        {
            var random = new Rng(seed + "/" + index++);
            var pitches = layer.Text("notes", layer.Text("p", "")).Split(',');
            double step = layer.Number("step", .08), fade = layer.Number("fade", 0);
            for (int i = 0; i < pitches.Length; i++)
            {
                double midi = pitches[i] == "" ? note.Midi : Pitch.Parse(pitches[i]);
                var layerNote = note with
                {
                    Midi = midi,
                    Seconds = layer.Number("len", note.Seconds)
                };
                double gain = layer.Number("v", 0) + i * fade; // in decibels
                float velocityGain = MathF.Pow(note.Velocity, (float)layer.Number("vel", 1));
                Stereo sound = layer.Kind == "use"
                    ? Render(instruments(layer.Text("set", "")), layerNote, seed + "/" + index + "." + i, instruments)
                    : RenderLayer(layer, layerNote, random);
                sound.Scale(Dsp.Gain(gain) * velocityGain);
                parts.Add((sound, (int)((layer.Number("at", 0) + i * step) * Dsp.SampleRate)));
            }
        }
        var sum = new Stereo(parts.Max(part => part.Position + part.Sound.Length));
        foreach (var (sound, position) in parts)
            sum.Add(sound, position);
        return sum;
    }

    static Stereo RenderLayer(Layer layer, Note note, Rng random)
    {
        double attack = layer.Number("a", .002), decay = layer.Number("d", .3), sustain = layer.Number("s", 0), release = layer.Number("r", .05);
        double heldSeconds = note.Seconds;
        // After about seven times its decay, or six times its release, a sound can no longer be heard.
        double totalSeconds = sustain > 0 ? heldSeconds + release * 6 : Math.Min(attack + decay * 7.5, heldSeconds + release * 6);
        // Struck bodies and strings always fade, even if the layer has a sustain level.
        if (layer.Kind is "modal" or "pluck") totalSeconds = Math.Min(attack + decay * 7, heldSeconds + release * 6);
        const int MinLength = 64;
        var sound = new Stereo(Math.Max(MinLength, (int)(totalSeconds * Dsp.SampleRate)));
        switch (layer.Kind)
        {
            case "osc":
                Oscillators(layer, note, random, sound);
                break;
            case "modal":
                Modal(layer, note, random, sound, decay);
                break;
            case "pluck":
                Pluck(layer, note, random, sound, decay);
                break;
            case "noise":
                Noise(layer, random, sound);
                break;
            case "voice":
                Voice(layer, note, random, sound);
                break;
            default:
                throw new UnreachableException();
        }
        ApplyEffects(layer, note, sound, attack, decay, sustain, release, heldSeconds);
        return sound;
    }

    /// <summary>Applies the filters, drive, tremolo, envelope and panning, in the same way for all kinds of layers.</summary>
    static void ApplyEffects(Layer layer, Note note, Stereo sound, double attack, double decay, double sustain, double release, double heldSeconds)
    {
        Curve? lowPass = layer.Curve("lp"), lowPassByPitch = layer.Curve("lpk"), highPass = layer.Curve("hp"), bandPass = layer.Curve("bp");
        double resonance = layer.Number("q", .8), frequency = Dsp.Frequency(note.Midi), drive = layer.Number("drive", 0);
        double brightness = Math.Pow(note.Velocity, .7); // soft notes are darker
        var tremolo = layer.List("trem");
        float pan = (float)layer.Number("pan", 0), gainLeft = MathF.Sqrt(1 - Math.Max(0, pan)), gainRight = MathF.Sqrt(1 + Math.Min(0, pan));
        bool fadesByItself = layer.Kind is "modal" or "pluck";
        StateVariableFilter lowPassLeft = default, lowPassRight = default, bandPassLeft = default, bandPassRight = default, highPassLeft = default, highPassRight = default;
        // Drive distorts the sound without making it much louder.
        float driveGain = (float)Math.Pow(10, drive / 20), makeUpGain = drive > 0 ? 1 / Dsp.Saturate(driveGain * .8f) * .8f : 1;
        // The envelope: during the attack it rises, then it decays to the sustain level, and after the end of the note it fades out.
        double level = 0, decayPerSample = Math.Exp(-1 / (decay * Dsp.SampleRate)), decayed = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            double time = i / (double)Dsp.SampleRate;
            if (i % SamplesPerUpdate == 0)
            {
                if (lowPass != null)
                {
                    double cutoff = lowPass.At(time) * brightness;
                    lowPassLeft.Set(cutoff, resonance);
                    lowPassRight.Set(cutoff, resonance);
                }
                if (lowPassByPitch != null)
                {
                    double cutoff = lowPassByPitch.At(time) * frequency * brightness;
                    lowPassLeft.Set(cutoff, resonance);
                    lowPassRight.Set(cutoff, resonance);
                }
                if (bandPass != null)
                {
                    bandPassLeft.Set(bandPass.At(time), resonance);
                    bandPassRight.Set(bandPass.At(time), resonance);
                }
                if (highPass != null)
                {
                    highPassLeft.Set(highPass.At(time), StateVariableFilter.NoResonance);
                    highPassRight.Set(highPass.At(time), StateVariableFilter.NoResonance);
                }
            }
            float left = sound.Left[i], right = sound.Right[i];
            if (lowPass != null || lowPassByPitch != null)
            {
                lowPassLeft.Run(left);
                lowPassRight.Run(right);
                left = lowPassLeft.Low;
                right = lowPassRight.Low;
            }
            if (bandPass != null)
            {
                bandPassLeft.Run(left);
                bandPassRight.Run(right);
                left = bandPassLeft.Band;
                right = bandPassRight.Band;
            }
            if (highPass != null)
            {
                highPassLeft.Run(left);
                highPassRight.Run(right);
                left = highPassLeft.High;
                right = highPassRight.High;
            }
            if (drive > 0)
            {
                left = Dsp.Saturate(left * driveGain) * makeUpGain;
                right = Dsp.Saturate(right * driveGain) * makeUpGain;
            }
            if (time < attack)
            {
                double progress = time / attack;
                level = progress * progress * (3 - 2 * progress);
            }
            else if (fadesByItself)
                level = 1;
            else
            {
                decayed *= decayPerSample;
                level = sustain + (1 - sustain) * decayed;
            }
            if (time > heldSeconds)
            {
                level *= Math.Exp(-(time - heldSeconds) / release);
            }
            float gain = (float)level;
            // Fades out the last samples, so that the sound doesn't end with a click.
            const int FadeLength = 400;
            int remaining = sound.Length - i;
            if (remaining < FadeLength) gain *= remaining / (float)FadeLength;
            // The setting is "rate:depth".
            if (tremolo.Length > 1) gain *= 1 - (float)tremolo[1] * (.5f + .5f * Dsp.Sin(time * tremolo[0]));
            sound.Left[i] = left * gain * gainLeft;
            sound.Right[i] = right * gain * gainRight;
        }
    }

    /// <summary>
    /// Returns the pitch over time, in semitones relative to the note: bend curve, slide from the previous note, and vibrato "rate:depth:delay".
    /// </summary>
    static Func<double, double> CreatePitchCurve(Layer layer, Note note)
    {
        var bend = layer.Curve("bend");
        var vibrato = layer.List("vib");
        double glide = layer.Number("glide", 0);
        // Limited to 1.5 semitones, to sound like a singer and not like a siren.
        double slide = glide > 0 && !double.IsNaN(note.GlideFrom) ? Math.Clamp(note.GlideFrom - note.Midi, -1.5, 1.5) : 0;
        return time =>
        {
            double semitones = bend?.At(time) ?? 0;
            if (slide != 0) semitones += slide * Math.Exp(-time / glide);
            if (vibrato.Length > 1)
            {
                // After the delay, the vibrato grows for as long again.
                double delay = vibrato.Length > 2 ? vibrato[2] : 0, strength = delay > 0 ? Math.Clamp((time - delay) / delay, 0, 1) : 1;
                if (strength > 0) semitones += vibrato[1] * strength * Dsp.Sin(time * vibrato[0]);
            }
            return semitones;
        };
    }

    /// <summary>
    /// Returns the correction for a sample beside the edge of a saw or pulse wave. Without this smoothing (PolyBLEP), high notes would contain
    /// wrong frequencies.
    /// </summary>
    /// <param name="phase">The position in the wave, between 0 and 1. The edge is at 0.</param>
    /// <param name="increment">How much the phase grows with each sample.</param>
    static float GetEdgeCorrection(double phase, double increment)
    {
        if (phase < increment)
        {
            double distance = phase / increment;
            return (float)(distance + distance - distance * distance - 1);
        }
        if (phase > 1 - increment)
        {
            double distance = (phase - 1) / increment;
            return (float)(distance * distance + distance + distance + 1);
        }
        return 0;
    }

    /// <summary>Renders waves, with several detuned voices if the layer asks for them.</summary>
    static void Oscillators(Layer layer, Note note, Rng random, Stereo sound)
    {
        int voices = (int)layer.Number("voices", 1);
        double spread = layer.Number("spread", 10), ratio = layer.Number("x", 1), pulseWidth = layer.Number("pw", .5), fmRatio = layer.Number("fm", 0);
        var fmDepth = layer.Curve("fmi");
        string wave = layer.Text("wave", "sine");
        float width = (float)layer.Number("wide", .8), gain = 1 / MathF.Sqrt(voices);
        var bend = CreatePitchCurve(layer, note);
        for (int voice = 0; voice < voices; voice++)
        {
            // From -1 for the lowest voice to 1 for the highest.
            double offset = voices == 1 ? 0 : 2.0 * voice / (voices - 1) - 1;
            // The spread is in cents, hundredths of a semitone.
            double frequency = Dsp.Frequency(note.Midi + offset * spread / 100 + (voices > 1 ? random.Bipolar() * spread / 600 : 0)) * ratio;
            double phase = voices == 1 ? 0 : random.Next(), fmPhase = 0, increment = 0, fmIncrement = 0;
            float depth = 0;
            // Voices that are neighbours in pitch are panned to opposite sides, so that their sum is wide but balanced.
            float side = voices == 1 ? 0 : (voice % 2 == 0 ? 1 : -1) * width * (.4f + .6f * (float)Math.Abs(offset));
            float gainLeft = gain * MathF.Sqrt((1 - side)), gainRight = gain * MathF.Sqrt(1 + side);
            for (int i = 0; i < sound.Length; i++)
            {
                if (i % SamplesPerUpdate == 0)
                {
                    double time = i / (double)Dsp.SampleRate;
                    // From half a turn per sample on, a wave would sound lower again.
                    increment = Math.Min(.45, frequency * Math.Pow(2, bend(time) / 12) / Dsp.SampleRate);
                    fmIncrement = increment * fmRatio;
                    if (fmRatio > 0) depth = (float)(fmDepth?.At(time) ?? 1) * (float)Math.Pow(note.Velocity, .6);
                }
                phase += increment;
                if (phase >= 1) phase -= 1;
                float sample;
                switch (wave)
                {
                    case "saw":
                        sample = (float)(2 * phase - 1) - GetEdgeCorrection(phase, increment);
                        sample *= .7f;
                        break;
                    case "pulse":
                        // The phase relative to the falling edge.
                        double fallingPhase = phase + 1 - pulseWidth;
                        if (fallingPhase >= 1) fallingPhase -= 1;
                        sample = ((phase < pulseWidth ? 1 : -1) + GetEdgeCorrection(phase, increment) - GetEdgeCorrection(fallingPhase, increment) + 1 - 2 * (float)pulseWidth) * .6f;
                        break;
                    case "tri":
                        sample = (float)(4 * Math.Abs(Math.Abs(phase - .25) - .5) - 1);
                        break;
                    default:
                        if (fmRatio > 0)
                        {
                            fmPhase += fmIncrement;
                            if (fmPhase >= 1) fmPhase -= 1;
                            sample = Dsp.Sin(phase + depth * Dsp.Sin(fmPhase) / (2 * Math.PI));
                        }
                        else sample = Dsp.Sin(phase);
                        break;
                }
                sound.Left[i] += sample * gainLeft;
                sound.Right[i] += sample * gainRight;
            }
        }
    }

    /// <summary>The partials of struck bodies: their frequencies relative to the note, gains and relative decay times.</summary>
    static readonly Dictionary<string, (double FrequencyRatio, double Gain, double Decay)[]> PartialsByBody = new()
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

    /// <summary>The names of all struck bodies.</summary>
    public static IEnumerable<string> Bodies => PartialsByBody.Keys;

    /// <summary>Renders a struck body: a sum of sine waves that fade.</summary>
    static void Modal(Layer layer, Note note, Rng random, Stereo sound, double decay)
    {
        double bright = layer.Number("bright", 0), ratio = layer.Number("x", 1);
        var bend = CreatePitchCurve(layer, note);
        const double HighestFrequency = 16000;
        foreach (var (partialRatio, partialGain, partialDecay) in PartialsByBody[layer.Text("set", "marimba")])
        {
            double frequency = Dsp.Frequency(note.Midi) * ratio * partialRatio * (1 + random.Bipolar() * .0012);
            if (frequency > HighestFrequency) continue;
            // Soft notes have quieter overtones.
            float gain = (float)(partialGain * Math.Pow(partialRatio, bright) * (partialRatio > 1.2 ? Math.Pow(note.Velocity, .5) : 1)), side = random.Bipolar() * .35f;
            // The left and the right channel are slightly detuned, so that the tone shimmers like that of a real instrument.
            double phase = 0, rightPhase = 0, increment = 0, detuning = 1 + (.0012 + .0008 * random.Next()) * Math.Min(1, 600 / frequency + .35);
            double decayPerSample = Math.Exp(-1 / (decay * partialDecay * Dsp.SampleRate)), envelope = 1;
            float gainLeft = gain * (1 - side), gainRight = gain * (1 + side);
            for (int i = 0; i < sound.Length && envelope > 1e-4; i++)
            {
                if (i % SamplesPerUpdate == 0) increment = frequency * Math.Pow(2, bend(i / (double)Dsp.SampleRate) / 12) / Dsp.SampleRate;
                phase += increment;
                rightPhase += increment * detuning;
                envelope *= decayPerSample;
                sound.Left[i] += Dsp.Sin(phase) * (float)envelope * gainLeft;
                sound.Right[i] += Dsp.Sin(rightPhase) * (float)envelope * gainRight;
            }
        }
    }

    /// <summary>Renders a plucked string: a burst of noise circulates in a delay line and is softened each time.</summary>
    static void Pluck(Layer layer, Note note, Rng random, Stereo sound, double decay)
    {
        double frequency = Dsp.Frequency(note.Midi) * layer.Number("x", 1), damp = layer.Number("damp", .35), pick = layer.Number("pick", .18);
        double bright = Math.Clamp(layer.Number("bright", .6) * Math.Pow(note.Velocity, .5), .05, 1);
        // The length of the delay line determines the pitch. The damping delays the sound, too, by as many samples as its setting says.
        // The remaining fraction of a sample is made up for by interpolation.
        double period = Dsp.SampleRate / frequency - damp;
        int size = (int)period;
        // The string fades by 60 dB in 4.6 times the decay.
        float fraction = (float)(period - size), feedback = (float)Math.Pow(10, -3 / (decay * 4.6 * frequency));
        var line = new float[size];
        float filteredNoise = 0, mean = 0;
        for (int i = 0; i < size; i++)
        {
            filteredNoise += (float)bright * (random.Bipolar() - filteredNoise);
            line[i] = filteredNoise;
            mean += filteredNoise;
        }
        mean /= size;
        // A string doesn't sound with the overtones that are at rest where it is plucked. Subtracting the delayed noise removes them.
        var excitation = (float[])line.Clone();
        int combDelay = Math.Max(1, (int)(size * pick));
        for (int i = 0; i < size; i++)
            line[i] = (excitation[i] - mean) - .9f * (excitation[(i + size - combDelay) % size] - mean);
        float loudest = line.Max(Math.Abs);
        for (int i = 0; i < size; i++)
            line[i] /= loudest;
        int position = 0;
        float previous = 0, previousTuned = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float current = line[position], tuned = current * (1 - fraction) + previous * fraction;
            previous = current;
            float next = (float)(1 - damp) * tuned + (float)damp * previousTuned;
            previousTuned = tuned;
            line[position] = next * feedback;
            position = (position + 1) % size;
            sound.Left[i] = sound.Right[i] = tuned;
        }
    }

    /// <summary>Renders noise, or with the setting "dust" single clicks at random times.</summary>
    static void Noise(Layer layer, Rng random, Stereo sound)
    {
        bool pink = layer.Text("color", "white") == "pink";
        double clicksPerSecond = layer.Number("dust", 0);
        float width = (float)layer.Number("wide", .6);
        float[] stateLeft = new float[3], stateRight = new float[3];
        float Colour(float white, float[] state)
        {
            if (!pink) return white * .5f;
            // Pink noise has less treble. The sum of three low-pass filters comes close to it.
            state[0] = .997f * state[0] + .03f * white;
            state[1] = .96f * state[1] + .08f * white;
            state[2] = .57f * state[2] + .2f * white;
            return state[0] + state[1] + state[2] + .05f * white;
        }
        for (int i = 0; i < sound.Length; i++)
        {
            float middle, difference;
            if (clicksPerSecond > 0)
            {
                middle = random.Next() < clicksPerSecond / Dsp.SampleRate ? random.Bipolar() * 6 : 0;
                difference = 0;
            }
            else
            {
                middle = random.Bipolar();
                difference = random.Bipolar() * width;
            }
            sound.Left[i] = Colour(clicksPerSecond > 0 ? middle : middle + difference, stateLeft);
            sound.Right[i] = Colour(clicksPerSecond > 0 ? middle : middle - difference, stateRight);
        }
    }

    /// <summary>
    /// How the mouth sounds in vowels, and in r and m: the frequencies of its three strongest resonances (formants) in Hz, and then their gains.
    /// </summary>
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

    /// <summary>The letters that a voice can sing.</summary>
    public static IEnumerable<string> VowelNames => Vowels.Keys.Select(char.ToString);

    /// <summary>Renders a creature's call: a rough tone, filtered by a sequence of vowels.</summary>
    static void Voice(Layer layer, Note note, Rng random, Stereo sound)
    {
        // Written "u>a:.1": begins with u and reaches a after .1 s. Without a time, each change takes .12 s.
        var vowels = layer.Text("vowels", "a>o").Split('>');
        double size = layer.Number("size", 1);
        static double TimeOf(string vowel, int index) =>
            vowel.Contains(':') ? Curve.ParseNumber(vowel[(vowel.IndexOf(':') + 1)..]) : index * .12;
        var mouth = vowels.Select((vowel, i) => (Time: TimeOf(vowel, i), Formants: Vowels[vowel[0]])).ToArray();
        var growl = layer.List("growl");
        double breath = layer.Number("breath", .1);
        var bend = CreatePitchCurve(layer, note);
        double phase = 0, increment = 0, wobble = 0;
        float noise = 0;
        StateVariableFilter formant1 = default, formant2 = default, formant3 = default, lowPass = default;
        float gain1 = 1, gain2 = 1, gain3 = 1;
        lowPass.Set(Dsp.Frequency(note.Midi) * 1.5, StateVariableFilter.NoResonance);
        for (int i = 0; i < sound.Length; i++)
        {
            double time = i / (double)Dsp.SampleRate;
            if (i % SamplesPerUpdate == 0)
            {
                wobble += .05 * (random.Bipolar() * .9 - wobble);
                increment = Math.Min(.4, Dsp.Frequency(note.Midi + bend(time) + wobble) / Dsp.SampleRate);
                int index = 0;
                while (index < mouth.Length - 2 && time > mouth[index + 1].Time) index++;
                var from = mouth[index];
                var to = mouth[Math.Min(index + 1, mouth.Length - 1)];
                double fraction = to.Time > from.Time ? Math.Clamp((time - from.Time) / (to.Time - from.Time), 0, 1) : 0;
                fraction = fraction * fraction * (3 - 2 * fraction);
                double Blend(int valueIndex) => from.Formants[valueIndex] + (to.Formants[valueIndex] - from.Formants[valueIndex]) * fraction;
                formant1.Set(Blend(0) * size, resonance: 6);
                formant2.Set(Blend(1) * size, resonance: 9);
                formant3.Set(Blend(2) * size, resonance: 10);
                gain1 = (float)Blend(3);
                gain2 = (float)Blend(4) * 1.4f;
                gain3 = (float)Blend(5) * 1.4f;
            }
            phase += increment;
            if (phase >= 1) phase -= 1;
            float throat = (float)(2 * phase - 1) - GetEdgeCorrection(phase, increment);
            noise = random.Bipolar();
            float source = throat * (float)(1 - breath) + noise * (float)breath * (1 - (float)phase);
            if (growl.Length > 1) source *= 1 - (float)growl[1] * (.5f + .5f * Dsp.Sin(time * growl[0] + .2f * wobble));
            formant1.Run(source);
            formant2.Run(source);
            formant3.Run(source);
            lowPass.Run(source);
            sound.Left[i] = sound.Right[i] = 1.6f * (formant1.Band * gain1 + formant2.Band * gain2 + formant3.Band * gain3) + .18f * lowPass.Low;
        }
    }
}
