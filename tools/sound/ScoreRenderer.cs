namespace Vell.SoundRenderer;

/// <summary>Renders a score: each instrument with its own effects, then reverb, echo and gentle mastering for all.</summary>
public static class ScoreRenderer
{
    /// <summary>Returns the part that repeats, or the whole piece if nothing does, and the intro before it. The intro is null if there is none.</summary>
    /// <param name="instruments">Returns the layers of an instrument by its name.</param>
    public static (Stereo? Intro, Stereo Main) Render(Score score, Func<string, IReadOnlyList<Layer>> instruments)
    {
        bool loops = score.Loop.Count > 0;
        int CountSamples(List<string> order) => (int)Math.Round(score.CountSteps(order) * score.StepSeconds * Dsp.SampleRate);
        int introLength = CountSamples(score.Intro), loopLength = CountSamples(score.Loop), onceLength = CountSamples(score.Once);
        // Renders the loop twice, so that the second time begins with the reverb of its own end.
        int totalLength = loops ? introLength + 2 * loopLength : onceLength + (int)(score.ReverbSeconds * 1.4 * Dsp.SampleRate);
        var mix = new Stereo(totalLength);
        var reverbInput = new float[totalLength];
        var echoInput = new float[totalLength];

        // Returns the notes of an instrument with the samples at which they start.
        IEnumerable<(ScoreNote Note, int Position)> GetTimeline(string part)
        {
            static int GetSample(ScoreNote note) => (int)(note.Start * Dsp.SampleRate);
            foreach (var note in score.GetNotes(part, score.Intro))
                yield return (note, GetSample(note));
            foreach (var note in score.GetNotes(part, score.Once))
                yield return (note, GetSample(note));
            foreach (var note in score.GetNotes(part, score.Loop))
            {
                yield return (note, introLength + GetSample(note));
                yield return (note, introLength + loopLength + GetSample(note));
            }
        }

        // The part named "kick" is the bass drum.
        var ducking = GetDucking(score.Parts.Keys.Where(part => part == "kick").SelectMany(GetTimeline).Select(start => start.Position), totalLength);
        foreach (var (part, (patch, settings)) in score.Parts)
        {
            double Setting(string key, double defaultValue) => settings.TryGetValue(key, out var value) ? Curve.ParseNumber(value) : defaultValue;
            var layers = instruments(patch);
            var partSound = new Stereo(totalLength);
            // Notes that are nearly the same are rendered only once, but in three variations, which take turns.
            const int Variations = 3;
            var renderedNotes = new Dictionary<string, Stereo>();
            int noteNumber = 0;
            bool usesGlide = layers.Any(layer => layer.Has("glide"));
            foreach (var (scoreNote, position) in GetTimeline(part))
            {
                var velocity = MathF.Round(scoreNote.Velocity * 12) / 12; // in twelve steps
                string key = $"{scoreNote.Midi}/{Math.Round(scoreNote.Length, 2)}/{velocity}/{(usesGlide ? scoreNote.GlideFrom : 0)}/{noteNumber++ % Variations}";
                if (!renderedNotes.TryGetValue(key, out var sound))
                {
                    var note = new Note(scoreNote.Midi, Math.Round(scoreNote.Length, 2), Math.Clamp(velocity, .08f, 1.2f), scoreNote.GlideFrom);
                    renderedNotes[key] = sound = Synth.Render(layers, note, seed: patch + key, instruments);
                }
                // The gain makes up for the rounding of the velocity.
                partSound.Add(sound, position, Math.Clamp(scoreNote.Velocity / Math.Max(velocity, .01f), .5f, 2));
            }
            if (settings.ContainsKey("chorus")) Chorus(partSound, (float)Setting("chorus", 0));
            // The setting v is the loudness of the part by itself, so that a mix can be written down in numbers.
            float gain = Dsp.Gain(Setting("v", -24) - Level.GetIntegratedLoudness(loops ? partSound.Slice(introLength + loopLength, loopLength) : partSound));
            float pan = (float)Setting("pan", 0), reverbAmount = (float)Setting("rev", .15), echoAmount = (float)Setting("echo", 0), duckAmount = (float)Setting("duck", 0);
            float gainLeft = gain * MathF.Sqrt(1 - Math.Max(0, pan)), gainRight = gain * MathF.Sqrt(1 + Math.Min(0, pan));
            StateVariableFilter lowCutLeft = default, lowCutRight = default, highCutLeft = default, highCutRight = default;
            double lowCutFrequency = Setting("hp", 20), highCutFrequency = Setting("lp", 19000);
            lowCutLeft.Set(lowCutFrequency, StateVariableFilter.NoResonance);
            lowCutRight.Set(lowCutFrequency, StateVariableFilter.NoResonance);
            highCutLeft.Set(highCutFrequency, StateVariableFilter.NoResonance);
            highCutRight.Set(highCutFrequency, StateVariableFilter.NoResonance);
            for (int i = 0; i < totalLength; i++)
            {
                lowCutLeft.Run(partSound.Left[i]);
                lowCutRight.Run(partSound.Right[i]);
                highCutLeft.Run(lowCutLeft.High);
                highCutRight.Run(lowCutRight.High);
                float duckGain = 1 - duckAmount * ducking[i], left = highCutLeft.Low * gainLeft * duckGain, right = highCutRight.Low * gainRight * duckGain;
                mix.Left[i] += left;
                mix.Right[i] += right;
                reverbInput[i] += (left + right) * reverbAmount;
                echoInput[i] += (left + right) * .5f * echoAmount;
            }
        }
        AddEchoAndReverb(score, mix, reverbInput, echoInput);
        // Of a piece with a loop, only the second repetition is measured.
        Master(score, mix, measuredFrom: loops ? introLength + loopLength : 0);
        if (!loops) return (null, FadeOut(mix));
        // The loop is the second repetition. The first one led into it without a seam, so its last moment replaces that of the loop and of the intro.
        var firstLoop = mix.Slice(introLength, loopLength);
        var main = mix.Slice(introLength + loopLength, loopLength);
        Crossfade(main, firstLoop);
        if (introLength == 0) return (null, main);
        var introSound = mix.Slice(0, introLength);
        Crossfade(introSound, firstLoop);
        return (introSound, main);
    }

    /// <summary>Crossfades the last 30 ms of a piece into the last 30 ms of another one.</summary>
    static void Crossfade(Stereo sound, Stereo other)
    {
        const int Length = Dsp.SampleRate * 3 / 100;
        for (int i = 1; i <= Length; i++)
        {
            float fraction = i / (float)Length;
            int index = sound.Length - Length + i - 1, otherIndex = other.Length - Length + i - 1;
            sound.Left[index] += (other.Left[otherIndex] - sound.Left[index]) * fraction;
            sound.Right[index] += (other.Right[otherIndex] - sound.Right[index]) * fraction;
        }
    }

    /// <summary>Returns for each sample how much the bass drum ducks the other instruments, between 0 and 1.</summary>
    static float[] GetDucking(IEnumerable<int> kicks, int totalLength)
    {
        var amounts = new float[totalLength];
        // The ducking lasts .22 s, of which it rises for 4 ms.
        int length = (int)(.22 * Dsp.SampleRate), riseLength = Dsp.SampleRate / 250;
        foreach (int kick in kicks)
            for (int i = 0; i < length && kick + i < totalLength; i++)
            {
                float amount = i < riseLength ? i / (float)riseLength : 1 - (i - riseLength) / (float)(length - riseLength);
                amounts[kick + i] = Math.Max(amounts[kick + i], amount * amount * (3 - 2 * amount)); // rounds off the corners
            }
        return amounts;
    }

    /// <summary>Adds to each channel the other one, with a delay that varies slowly. This sounds like several instruments.</summary>
    static void Chorus(Stereo sound, float amount)
    {
        const int BufferSize = 2048; // 46 ms
        float[] left = new float[BufferSize], right = new float[BufferSize];
        for (int i = 0; i < sound.Length; i++)
        {
            left[i % BufferSize] = sound.Left[i];
            right[i % BufferSize] = sound.Right[i];
            double time = i / (double)Dsp.SampleRate;
            float ReadDelayed(float[] line, double milliseconds)
            {
                // Whole buffers are added, so that the position is never negative.
                double position = i - milliseconds * .001 * Dsp.SampleRate + BufferSize * 4;
                int index = (int)position;
                float fraction = (float)(position - index);
                return i < BufferSize ? 0 : line[index % BufferSize] * (1 - fraction) + line[(index + 1) % BufferSize] * fraction;
            }
            float addedLeft = ReadDelayed(right, 14 + 4 * Dsp.Sin(time * .53)), addedRight = ReadDelayed(left, 17 + 4 * Dsp.Sin(time * .47 + .3));
            sound.Left[i] = (sound.Left[i] + amount * addedLeft) * (1 - amount * .25f);
            sound.Right[i] = (sound.Right[i] + amount * addedRight) * (1 - amount * .25f);
        }
    }

    static void AddEchoAndReverb(Score score, Stereo mix, float[] reverbInput, float[] echoInput)
    {
        // The echo follows after three steps, alternating between left and right. Each time, it is quieter and has less treble.
        int delay = (int)(3 * score.StepSeconds * Dsp.SampleRate);
        float[] left = new float[delay], right = new float[delay];
        StateVariableFilter darkenLeft = default, darkenRight = default, lowCut = default;
        darkenLeft.Set(3200, StateVariableFilter.NoResonance);
        darkenRight.Set(2800, StateVariableFilter.NoResonance);
        lowCut.Set(180, StateVariableFilter.NoResonance);
        var reverb = new Reverb(size: 1.25, score.ReverbSeconds, damping: .3, preDelayMs: 22);
        for (int i = 0; i < mix.Length; i++)
        {
            int index = i % delay;
            float echoLeft = left[index], echoRight = right[index];
            darkenLeft.Run(echoRight);
            darkenRight.Run(echoLeft);
            left[index] = echoInput[i] + darkenLeft.Low * .42f;
            right[index] = darkenRight.Low * .78f;
            mix.Left[i] += echoLeft + echoRight * .2f;
            mix.Right[i] += echoRight + echoLeft * .2f;
            lowCut.Run(reverbInput[i] * .5f + (echoLeft + echoRight) * .18f);
            reverb.Run(lowCut.High, out float reverbLeft, out float reverbRight);
            mix.Left[i] += reverbLeft;
            mix.Right[i] += reverbRight;
        }
    }

    /// <summary>Gives the mix its final sound and loudness.</summary>
    /// <param name="measuredFrom">The first sample that is measured. All samples are changed.</param>
    static void Master(Score score, Stereo sound, int measuredFrom)
    {
        // The compressor affects all pieces equally, because they enter it with the same loudness.
        const double LoudnessBeforeCompression = -16, CompressorThreshold = -15;
        Stereo GetMeasuredPart() => sound.Slice(measuredFrom, sound.Length - measuredFrom);
        sound.Scale(Dsp.Gain(LoudnessBeforeCompression - Level.GetIntegratedLoudness(GetMeasuredPart())));
        StateVariableFilter lowCutLeft = default, lowCutRight = default, trebleLeft = default, trebleRight = default;
        lowCutLeft.Set(30, StateVariableFilter.NoResonance);
        lowCutRight.Set(30, StateVariableFilter.NoResonance);
        trebleLeft.Set(2000, .55);
        trebleRight.Set(2000, .55);
        StateVariableFilter sideLowCut = default;
        sideLowCut.Set(220, StateVariableFilter.NoResonance);
        float sideGain = (GetWidening(GetMeasuredPart()) - 1) / 2;
        float power = 0, gain = 1, treble = (float)score.Treble;
        for (int i = 0; i < sound.Length; i++)
        {
            lowCutLeft.Run(sound.Left[i]);
            lowCutRight.Run(sound.Right[i]);
            trebleLeft.Run(lowCutLeft.High);
            trebleRight.Run(lowCutRight.High);
            // Adds some treble and adjusts the stereo width above the bass.
            float left = lowCutLeft.High + treble * trebleLeft.High, right = lowCutRight.High + treble * trebleRight.High;
            sideLowCut.Run((left - right) * sideGain);
            left += sideLowCut.High;
            right -= sideLowCut.High;
            // A slow compressor, which halves what exceeds its threshold. It follows rising levels faster than falling ones.
            float currentPower = (left * left + right * right) * .5f;
            power += (currentPower > power ? .0015f : .0002f) * (currentPower - power);
            const int SamplesPerGainUpdate = 16;
            if (i % SamplesPerGainUpdate == 0)
            {
                double excess = Dsp.Decibels(Math.Sqrt(power)) - CompressorThreshold;
                gain = excess > 0 ? Dsp.Gain(-excess / 2) : 1;
            }
            sound.Left[i] = left * gain;
            sound.Right[i] = right * gain;
        }
        Equalizer.Correct(sound, measuredFrom);
        sound.Scale(Dsp.Gain(score.Loudness - Level.GetIntegratedLoudness(GetMeasuredPart())));
        Level.Limit(sound, ceilingDecibels: -3);
    }

    /// <summary>
    /// Returns the factor for the difference between the channels. It makes the music wide on headphones, but not too wide: a mono speaker
    /// adds both channels and would lose too much of the music.
    /// </summary>
    static float GetWidening(Stereo sound)
    {
        // The level of the difference between the channels, compared with their sum, in decibels.
        const double WantedSideLevel = -7;
        double middlePower = 0, sidePower = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            middlePower += (sound.Left[i] + sound.Right[i]) * (sound.Left[i] + sound.Right[i]);
            sidePower += (sound.Left[i] - sound.Right[i]) * (sound.Left[i] - sound.Right[i]);
        }
        return Math.Clamp(Dsp.Gain(WantedSideLevel) * (float)Math.Sqrt(middlePower / Math.Max(sidePower, 1e-9)), .5f, 1.7f);
    }

    /// <summary>Fades out and cuts off the inaudible end of the reverb, which takes seconds and would delay the next piece of music.</summary>
    static Stereo FadeOut(Stereo sound)
    {
        const float Inaudible = .03f;
        int end = sound.Length;
        while (end > 1 && Math.Abs(sound.Left[end - 1]) + Math.Abs(sound.Right[end - 1]) < Inaudible) end--;
        var faded = sound.Slice(0, end);
        int fade = Math.Min(end, Dsp.SampleRate / 2);
        for (int i = 0; i < fade; i++)
        {
            float gain = i / (float)fade;
            faded.Left[end - 1 - i] *= gain;
            faded.Right[end - 1 - i] *= gain;
        }
        return faded;
    }
}
