using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>A score: tempo, instruments, sections with chords and one line of bars per instrument, and the order of the sections.</summary>
public sealed class Score
{
    readonly Dictionary<string, Section> sections = [];

    public Score(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        Section? current = null;
        foreach (string raw in File.ReadLines(path))
        {
            string line = raw.Split(" //")[0].Trim();
            if (line == "" || line.StartsWith("//")) continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string rest = line[words[0].Length..].Trim();
            if (words[0] == "section") current = AddSection(words);
            else if (ReadSetting(words, rest)) continue;
            else if (current == null) throw new FormatException($"{Name}: '{line}' stands before any section");
            else ReadLine(current, words[0], rest);
        }
    }

    public string Name { get; }
    public double Tempo { get; private set; } = 120;
    public double Loud { get; private set; } = -18;
    public double Swing { get; private set; }
    public double Hall { get; private set; } = 2.2;
    public double Air { get; private set; } = .75;

    /// <summary>The number of steps per bar.</summary>
    public int Bar { get; private set; } = 16;

    public Dictionary<string, (string Patch, Dictionary<string, string> Set)> Parts { get; } = [];

    /// <summary>The sections in playing order.</summary>
    public List<string> Intro { get; private set; } = [];
    public List<string> Loop { get; private set; } = [];
    public List<string> Once { get; private set; } = [];

    /// <summary>Passages that may sound wrong and should be checked by ear.</summary>
    public List<string> Remarks { get; } = [];

    public double StepSeconds => 15 / Tempo;
    public int Steps(List<string> order) => order.Sum(s => sections[s].Chords.Count) * Bar;

    /// <summary>Returns all notes of an instrument in a list of sections. Their times are in seconds from the start of the list.</summary>
    public List<ScoreNote> Events(string part, List<string> order)
    {
        var player = new Player(this, part);
        int start = 0;
        foreach (string name in order)
        {
            var section = sections[name];
            if (section.Lines.TryGetValue(part, out var line)) player.Play(name, section, line, start);
            start += section.Chords.Count * Bar;
        }
        return player.Events;
    }

    Section AddSection(string[] words)
    {
        var section = new Section();
        if (words.Length == 4)
        {
            var original = sections[words[3]];
            section = new() { Chords = original.Chords, Lines = new(original.Lines), Level = original.Level };
        }
        sections.Add(words[1], section);
        return section;
    }

    bool ReadSetting(string[] words, string rest)
    {
        switch (words[0])
        {
            case "tempo": Tempo = Curve.Number(rest); return true;
            case "loud": Loud = Curve.Number(rest); return true;
            case "swing": Swing = Curve.Number(rest); return true;
            case "hall": Hall = Curve.Number(rest); return true;
            case "bright": Air = Curve.Number(rest); return true;
            case "bar": Bar = int.Parse(rest, CultureInfo.InvariantCulture); return true;
            case "intro": Intro = [.. words.Skip(1)]; return true;
            case "loop": Loop = [.. words.Skip(1)]; return true;
            case "once": Once = [.. words.Skip(1)]; return true;
            case "inst":
                Parts.Add(words[1], (words[2], words.Skip(3).Select(w => w.Split('=')).ToDictionary(p => p[0], p => p[1])));
                return true;
            default: return false;
        }
    }

    void ReadLine(Section section, string word, string rest)
    {
        if (word == "level")
        {
            section.Level = Curve.Number(rest);
            return;
        }
        if (word == "chords")
        {
            section.Chords = [.. Bars(rest).Select(bar => Words(bar).Select(name => new Chord(name)).ToArray())];
            return;
        }
        var head = word.Split('@');
        if (!Parts.ContainsKey(head[0])) throw new FormatException($"{Name}: no instrument '{head[0]}'");
        // "||" ends a line that is not repeated.
        if (rest == "off") section.Lines.Remove(head[0]);
        else section.Lines[head[0]] = new(Bars(rest), head.Length > 1 ? Curve.Number(head[1]) : 0, !rest.EndsWith("||"));
    }

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static string[] Bars(string text)
    {
        var bars = text.Trim('|', ' ').Split('|').Select(b => b.Trim()).ToArray();
        for (int i = 1; i < bars.Length; i++)
            if (bars[i] == "%") bars[i] = bars[i - 1];
        return bars;
    }

    sealed record Line(string[] Bars, double Gain, bool Repeats);

    sealed class Section
    {
        public List<Chord[]> Chords = [];
        public Dictionary<string, Line> Lines = [];

        /// <summary>The gain of the whole section, in decibels.</summary>
        public double Level;
    }

    /// <summary>Plays one instrument: turns bars into notes that vary slightly in timing and strength, as with a musician.</summary>
    sealed class Player
    {
        readonly Score score;
        readonly string part;
        readonly int register;
        readonly bool followsBass;
        readonly double gate, loose;
        readonly Rng rng;
        double previousMidi = double.NaN;
        int[] voicing = [];
        float gain;

        public readonly List<ScoreNote> Events = [];

        public Player(Score score, string part)
        {
            (this.score, this.part) = (score, part);
            var set = score.Parts[part].Set;
            register = (int)Pitch.Parse(set.GetValueOrDefault("reg", "C4"));
            followsBass = set.ContainsKey("bass");
            gate = Curve.Number(set.GetValueOrDefault("gate", ".95"));
            loose = Curve.Number(set.GetValueOrDefault("loose", "1"));
            rng = new(score.Name + part);
        }

        public void Play(string name, Section section, Line line, int start)
        {
            gain = Dsp.Gain(line.Gain + section.Level);
            int count = line.Repeats ? section.Chords.Count : Math.Min(section.Chords.Count, line.Bars.Length);
            for (int bar = 0; bar < count; bar++)
            {
                string text = line.Bars[bar % line.Bars.Length], location = $"section {name} bar {bar + 1} of {part}";
                if (text.Length == score.Bar && text.All("xXo.".Contains)) PlayDrums(text, start + bar * score.Bar);
                else PlayNotes(text, section.Chords[bar], start + bar * score.Bar, location);
            }
        }

        void PlayDrums(string bar, int start)
        {
            for (int i = 0; i < bar.Length; i++)
                if (bar[i] != '.') Add(start + i, 1, 60, bar[i] == 'X' ? 1 : bar[i] == 'x' ? .8f : .45f);
        }

        void PlayNotes(string bar, Chord[] chords, int start, string location)
        {
            int step = 0, length = 4;
            foreach (string token in Words(bar))
            {
                float velocity = token.EndsWith('!') ? 1 : token.EndsWith('?') ? .5f : .78f;
                var pieces = token.TrimEnd('!', '?').Split('.');
                if (pieces.Length > 1) length = int.Parse(pieces[1], CultureInfo.InvariantCulture);
                var chord = chords[Math.Min(chords.Length - 1, step * chords.Length / score.Bar)];
                if (pieces[0] == "~") ExtendLastNotes(length);
                else if (pieces[0] == "*") PlayChords(chords, start, step, length, velocity);
                else if (pieces[0] != "-")
                    foreach (string pitch in pieces[0].Split('+'))
                    {
                        double midi = PitchOf(pitch, chord, length, location);
                        float growth = double.IsNaN(previousMidi) ? 0 : (float)Math.Clamp(midi - previousMidi, -7, 7) * .015f; // rising melodies get louder
                        Add(start + step, length, midi, velocity * Accent(step, length) * (1 + growth));
                        previousMidi = midi;
                    }
                step += length;
            }
            if (step != score.Bar) throw new FormatException($"{score.Name} {location} has {step} steps, not {score.Bar}: {bar}");
        }

        /// <summary>Plays a held chord, which changes with the harmony within the bar.</summary>
        void PlayChords(Chord[] chords, int start, int firstStep, int length, float velocity)
        {
            int stepsPerChord = score.Bar / chords.Length;
            for (int step = firstStep, nextStep; step < firstStep + length; step = nextStep)
            {
                nextStep = Math.Min(firstStep + length, (step / stepsPerChord + 1) * stepsPerChord);
                voicing = chords[step / stepsPerChord].Voice(register, voicing);
                foreach (int midi in voicing) Add(start + step, nextStep - step, midi, velocity * Accent(step, nextStep - step));
            }
        }

        /// <summary>Returns the relative strength of a note: beats and long notes are stronger than short notes between the beats.</summary>
        static float Accent(int step, int length) => step == 0 ? 1.08f : step % 4 == 0 || length > 2 ? 1 : step % 2 == 0 ? .93f : .86f;

        double PitchOf(string note, Chord chord, int length, string location)
        {
            if (char.IsDigit(note[0]))
            {
                int step = int.Parse(note, CultureInfo.InvariantCulture);
                return step == 1 && followsBass ? Chord.Raise(chord.Bass, register) : Chord.Raise(chord.Root, register) + chord.Step(step);
            }
            double midi = Pitch.Parse(note);
            bool isLong = length >= 4 && score.Parts[part].Patch is not ("swell" or "tom");
            if (isLong && !chord.Has((int)midi) && chord.Has((int)midi - 1))
                score.Remarks.Add($"{score.Name} {location}: {note} rubs against {chord.Name}");
            return midi;
        }

        // Extends the last note and all notes that began together with it.
        void ExtendLastNotes(int steps)
        {
            if (Events.Count == 0) return;
            double start = Events[^1].Start;
            for (int i = Events.Count - 1; i >= 0 && Math.Abs(Events[i].Start - start) < .02; i--)
                Events[i] = Events[i] with { Length = Events[i].Length + steps * score.StepSeconds };
        }

        void Add(int step, int steps, double midi, float velocity)
        {
            double time = (step + (step % 2 == 1 ? score.Swing : 0)) * score.StepSeconds;
            if (step != 0) time = Math.Max(0, time + rng.Bipolar() * .004 * loose);
            float strength = velocity * gain * (1 + rng.Bipolar() * .07f * (float)loose);
            Events.Add(new(time, steps * score.StepSeconds * gate, midi, strength, previousMidi));
        }
    }
}
