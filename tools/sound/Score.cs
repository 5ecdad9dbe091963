using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>
/// A score: tempo, instruments, sections with chords and one line of bars per instrument, and the order of the sections. recipes/HOWTO.md
/// explains how it is written. A step is a sixteenth note.
/// </summary>
public sealed class Score
{
    readonly Dictionary<string, Section> sections = [];

    public Score(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        Section? current = null;
        Files.ReadRecipe(path, comment: "//", line =>
        {
            var words = SplitWords(line);
            // Everything after the first word.
            string text = line[words[0].Length..].Trim();
            if (words[0] == "section") current = AddSection(words);
            else if (ReadSetting(words, text)) return;
            else if (current == null) throw new FormatException($"unknown setting '{words[0]}' (chords and parts must follow a line with 'section')");
            else ReadLine(current, words[0], text);
        });
        if (Loop.Count + Once.Count == 0) throw new FormatException("a line with 'loop' or 'once' must name the sections to play");
        foreach (string name in Intro.Concat(Loop).Concat(Once))
            if (GetSection(name).Chords.Count == 0) throw new FormatException($"section '{name}' needs a line with 'chords'");
    }

    public string Name { get; }

    /// <summary>In beats per minute. A beat has four steps.</summary>
    public double Tempo { get; private set; } = 120;

    /// <summary>The loudness of the whole piece, in LUFS.</summary>
    public double Loudness { get; private set; } = -18;

    /// <summary>How much later every second step begins, as a fraction of a step.</summary>
    public double Swing { get; private set; }
    public double ReverbSeconds { get; private set; } = 2.2;

    /// <summary>How much treble is added to the whole piece.</summary>
    public double Treble { get; private set; } = .75;
    public int StepsPerBar { get; private set; } = 16;

    /// <summary>The instruments by the name of their part. A patch is an instrument from instruments.txt.</summary>
    public Dictionary<string, (string Patch, Dictionary<string, string> Settings)> Parts { get; } = [];

    /// <summary>The names of the sections that are played once before the loop, in playing order.</summary>
    public List<string> Intro { get; private set; } = [];

    /// <summary>The sections that repeat. Empty if the piece is played only once.</summary>
    public List<string> Loop { get; private set; } = [];

    /// <summary>The sections of a piece without a loop.</summary>
    public List<string> Once { get; private set; } = [];

    /// <summary>Passages that may sound wrong and should be checked by ear.</summary>
    public List<string> PassagesToCheck { get; } = [];

    /// <summary>The length of a step, which is a quarter of a beat.</summary>
    public double StepSeconds => 15 / Tempo;

    /// <param name="order">The names of sections.</param>
    public int CountSteps(List<string> order) => order.Sum(name => sections[name].Chords.Count) * StepsPerBar;

    /// <summary>Returns all notes of an instrument in a list of sections. Their times are in seconds from the start of the list.</summary>
    public List<ScoreNote> GetNotes(string part, List<string> order)
    {
        var performer = new Performer(this, part);
        int start = 0;
        foreach (string name in order)
        {
            var section = sections[name];
            if (section.Lines.TryGetValue(part, out var line)) performer.Play(name, section, line, start);
            start += section.Chords.Count * StepsPerBar;
        }
        return performer.Notes;
    }

    Section GetSection(string name) => sections.TryGetValue(name, out var section) ? section : throw new FormatException($"section '{name}' is missing");

    Section AddSection(string[] words)
    {
        if (words.Length != 2 && words is not [_, _, "=", _]) throw new FormatException("must be written like 'section A' or 'section A2 = A'");
        var section = new Section();
        // "section A2 = A" creates a copy of section A, which the following lines modify.
        if (words.Length == 4)
        {
            var original = GetSection(words[3]);
            section = new() { Chords = original.Chords, Lines = new(original.Lines), Level = original.Level };
        }
        if (!sections.TryAdd(words[1], section)) throw new FormatException($"section '{words[1]}' appears twice");
        return section;
    }

    /// <summary>The settings that a part can have. recipes/HOWTO.md explains them.</summary>
    static readonly string[] PartSettings = ["v", "pan", "rev", "echo", "chorus", "hp", "lp", "duck", "reg", "bass", "gate", "loose"];

    /// <summary>Reads a line if it is a setting of the whole piece. Otherwise returns false.</summary>
    bool ReadSetting(string[] words, string text)
    {
        switch (words[0])
        {
            case "tempo": Tempo = Curve.ParseNumber(text); return true;
            case "loud": Loudness = Curve.ParseNumber(text); return true;
            case "swing": Swing = Curve.ParseNumber(text); return true;
            case "hall": ReverbSeconds = Curve.ParseNumber(text); return true;
            case "bright": Treble = Curve.ParseNumber(text); return true;
            case "bar": StepsPerBar = (int)Curve.ParseNumber(text); return true;
            case "intro": Intro = [.. words.Skip(1)]; return true;
            case "loop": Loop = [.. words.Skip(1)]; return true;
            case "once": Once = [.. words.Skip(1)]; return true;
            case "inst":
                if (words.Length < 3 || words[2].Contains('=')) throw new FormatException("must be written like 'inst NAME PATCH v=-20'");
                if (!Parts.TryAdd(words[1], (words[2], Layer.ReadSettings(words.Skip(3), PartSettings)))) throw new FormatException($"part '{words[1]}' appears twice");
                return true;
            default: return false;
        }
    }

    /// <summary>Reads a line of a section.</summary>
    /// <param name="word">Its first word.</param>
    /// <param name="text">All other words.</param>
    void ReadLine(Section section, string word, string text)
    {
        if (word == "level")
        {
            section.Level = Curve.ParseNumber(text);
            return;
        }
        if (word == "chords")
        {
            section.Chords = [.. SplitBars(text).Select(bar => SplitWords(bar).Select(name => new Chord(name)).ToArray())];
            return;
        }
        // "bass@-3" changes the gain of the part named "bass".
        var partAndGain = word.Split('@');
        if (!Parts.ContainsKey(partAndGain[0])) throw new FormatException($"unknown part '{partAndGain[0]}', must be one of: {string.Join(' ', Parts.Keys)}");
        // "off" removes the part from a copied section. "||" ends a line that is not repeated.
        if (text == "off") section.Lines.Remove(partAndGain[0]);
        else section.Lines[partAndGain[0]] = new(SplitBars(text), partAndGain.Length > 1 ? Curve.ParseNumber(partAndGain[1]) : 0, !text.EndsWith("||"));
    }

    static string[] SplitWords(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns the bars, which are separated by |. The bar % repeats the previous one.</summary>
    static string[] SplitBars(string text)
    {
        var bars = text.Trim('|', ' ').Split('|').Select(bar => bar.Trim()).ToArray();
        for (int i = 1; i < bars.Length; i++)
            if (bars[i] == "%") bars[i] = bars[i - 1];
        return bars;
    }

    /// <summary>What one instrument plays in a section.</summary>
    /// <param name="Gain">In decibels.</param>
    /// <param name="Repeats">Whether the bars are repeated if the section is longer.</param>
    sealed record Line(string[] Bars, double Gain, bool Repeats);

    sealed class Section
    {
        /// <summary>The chords of each bar.</summary>
        public List<Chord[]> Chords = [];
        public Dictionary<string, Line> Lines = [];

        /// <summary>The gain of the whole section, in decibels.</summary>
        public double Level;
    }

    /// <summary>Plays one instrument: turns bars into notes that vary slightly in timing and strength, as with a musician.</summary>
    sealed class Performer
    {
        readonly Score score;
        readonly string part;

        /// <summary>The lowest note for patterns that follow the chords.</summary>
        readonly int register;

        /// <summary>Whether scale degree 1 is the bass note of the chord instead of its root.</summary>
        readonly bool followsBass;

        /// <summary>The share of its length for which a note is held.</summary>
        readonly double gate;

        /// <summary>How much timing and strength vary.</summary>
        readonly double looseness;
        readonly Rng rng;

        /// <summary>The pitch of the previous note, from which a glide starts. NaN before the first note.</summary>
        double previousMidi = double.NaN;

        /// <summary>The notes of the previous chord.</summary>
        int[] voicing = [];

        /// <summary>The gain of the current line.</summary>
        float gain;

        public readonly List<ScoreNote> Notes = [];

        public Performer(Score score, string part)
        {
            (this.score, this.part) = (score, part);
            var settings = score.Parts[part].Settings;
            register = (int)Pitch.Parse(settings.GetValueOrDefault("reg", "C4"));
            followsBass = settings.ContainsKey("bass");
            gate = Curve.ParseNumber(settings.GetValueOrDefault("gate", ".95"));
            looseness = Curve.ParseNumber(settings.GetValueOrDefault("loose", "1"));
            rng = new(score.Name + part);
        }

        /// <param name="name">The name of the section.</param>
        /// <param name="start">The step at which the section starts.</param>
        public void Play(string name, Section section, Line line, int start)
        {
            gain = Dsp.Gain(line.Gain + section.Level);
            int count = line.Repeats ? section.Chords.Count : Math.Min(section.Chords.Count, line.Bars.Length);
            for (int bar = 0; bar < count; bar++)
            {
                string text = line.Bars[bar % line.Bars.Length], location = $"section {name}, bar {bar + 1} of {part}";
                try
                {
                    // Drums have one character for each step.
                    if (text.Length == score.StepsPerBar && text.All("xXo.".Contains)) PlayDrums(text, start + bar * score.StepsPerBar);
                    else PlayNotes(text, section.Chords[bar], start + bar * score.StepsPerBar, location);
                }
                catch (FormatException error)
                {
                    throw new FormatException($"{location}: {error.Message}");
                }
            }
            if (line.Bars.Length > section.Chords.Count)
                score.PassagesToCheck.Add($"section {name}: {part} has {line.Bars.Length} bars, but only {section.Chords.Count} are played, one for each bar of chords");
        }

        void PlayDrums(string bar, int start)
        {
            // The pitch of drums that have none of their own.
            const int MiddleC = 60;
            for (int i = 0; i < bar.Length; i++)
                if (bar[i] != '.') Add(start + i, steps: 1, MiddleC, bar[i] == 'X' ? 1 : bar[i] == 'x' ? .8f : .45f);
        }

        /// <summary>
        /// Plays notes such as "F#5.3", which lasts three steps. A note without a length is as long as the previous one. ! makes it loud, ? soft.
        /// Instead of a pitch there can be a scale degree above the root of the chord, ~ (holds the last notes on), * (the chord) or - (a rest).
        /// </summary>
        void PlayNotes(string bar, Chord[] chords, int start, string location)
        {
            int step = 0, length = 4;
            foreach (string token in SplitWords(bar))
            {
                float velocity = token.EndsWith('!') ? 1 : token.EndsWith('?') ? .5f : .78f;
                var pieces = token.TrimEnd('!', '?').Split('.');
                if (pieces.Length > 1 && !int.TryParse(pieces[1], CultureInfo.InvariantCulture, out length))
                    throw new FormatException($"'{token}' must be a note with its length, such as F#5.3, or drums: one of X x o . for each of the {score.StepsPerBar} steps");
                var chord = chords[Math.Min(chords.Length - 1, step * chords.Length / score.StepsPerBar)];
                if (pieces[0] == "~") ExtendLastNotes(length);
                else if (pieces[0] == "*") PlayChords(chords, start, step, length, velocity);
                else if (pieces[0] != "-")
                    foreach (string pitch in pieces[0].Split('+'))
                    {
                        double midi = GetPitch(pitch, chord, length, location);
                        // Melodies get louder as they rise, and quieter as they fall.
                        float melodyGain = double.IsNaN(previousMidi) ? 0 : (float)Math.Clamp(midi - previousMidi, -7, 7) * .015f;
                        Add(start + step, length, midi, velocity * GetAccent(step, length) * (1 + melodyGain));
                        previousMidi = midi;
                    }
                step += length;
            }
            if (step != score.StepsPerBar) throw new FormatException($"must have {score.StepsPerBar} steps, not {step}: {bar}");
        }

        /// <summary>Plays a held chord, which changes with the harmony within the bar.</summary>
        void PlayChords(Chord[] chords, int start, int firstStep, int length, float velocity)
        {
            int stepsPerChord = score.StepsPerBar / chords.Length;
            for (int step = firstStep, nextStep; step < firstStep + length; step = nextStep)
            {
                nextStep = Math.Min(firstStep + length, (step / stepsPerChord + 1) * stepsPerChord);
                voicing = chords[step / stepsPerChord].GetVoicing(register, voicing);
                foreach (int midi in voicing) Add(start + step, nextStep - step, midi, velocity * GetAccent(step, nextStep - step));
            }
        }

        /// <summary>Returns the relative strength of a note: beats and long notes are stronger than short notes between the beats.</summary>
        static float GetAccent(int step, int length) => step == 0 ? 1.08f : step % 4 == 0 || length > 2 ? 1 : step % 2 == 0 ? .93f : .86f;

        /// <summary>Returns the pitch of a note. If it may sound harsh, also adds it to <see cref="PassagesToCheck"/>.</summary>
        /// <param name="note">The name of a note, or a scale degree above the root of the chord.</param>
        double GetPitch(string note, Chord chord, int length, string location)
        {
            if (int.TryParse(note, NumberStyles.None, CultureInfo.InvariantCulture, out int degree))
                return degree == 1 && followsBass ? Chord.GetNoteAbove(chord.Bass, register) : Chord.GetNoteAbove(chord.Root, register) + chord.GetSemitones(degree);
            double midi = Pitch.Parse(note);
            // Long notes a semitone above a tone of the chord sound harsh, but not on instruments without a clear pitch.
            bool isLong = length >= 4 && score.Parts[part].Patch is not ("swell" or "tom");
            if (isLong && !chord.Contains((int)midi) && chord.Contains((int)midi - 1))
                score.PassagesToCheck.Add($"{location}: {note} is a semitone above a tone of {chord.Name} and may sound harsh");
            return midi;
        }

        // Extends the last note and all notes that began together with it.
        void ExtendLastNotes(int steps)
        {
            if (Notes.Count == 0) return;
            // Notes of a chord start at slightly different times.
            const double Tolerance = .02;
            double start = Notes[^1].Start;
            for (int i = Notes.Count - 1; i >= 0 && Math.Abs(Notes[i].Start - start) < Tolerance; i--)
                Notes[i] = Notes[i] with { Length = Notes[i].Length + steps * score.StepSeconds };
        }

        void Add(int step, int steps, double midi, float velocity)
        {
            double time = (step + (step % 2 == 1 ? score.Swing : 0)) * score.StepSeconds;
            // Notes at the very start are exactly in time.
            if (step != 0) time = Math.Max(0, time + rng.Bipolar() * .004 * looseness);
            float strength = velocity * gain * (1 + rng.Bipolar() * .07f * (float)looseness);
            Notes.Add(new(time, steps * score.StepSeconds * gate, midi, strength, previousMidi));
        }
    }
}
