using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>A score: tempo, instruments, sections with chords and one line of bars per instrument, and the order of the sections.</summary>
public sealed class Score
{
    readonly Dictionary<string, Section> sections = [];

    public Score(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        Section? now = null;
        foreach (string raw in File.ReadLines(path))
        {
            string line = raw.Split(" //")[0].Trim();
            if (line == "" || line.StartsWith("//")) continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string rest = line[words[0].Length..].Trim();
            if (words[0] == "section") now = AddSection(words);
            else if (ReadSetting(words, rest)) continue;
            else if (now == null) throw new FormatException($"{Name}: '{line}' stands before any section");
            else ReadLine(now, words[0], rest);
        }
    }

    public string Name { get; }
    public double Tempo { get; private set; } = 120;
    public double Loud { get; private set; } = -18;
    public double Swing { get; private set; }
    public double Hall { get; private set; } = 2.2;
    public double Air { get; private set; } = .75;

    /// <summary>Steps of a bar.</summary>
    public int Bar { get; private set; } = 16;

    public Dictionary<string, (string Patch, Dictionary<string, string> Set)> Parts { get; } = [];

    /// <summary>The sections in playing order.</summary>
    public List<string> Intro { get; private set; } = [];
    public List<string> Loop { get; private set; } = [];
    public List<string> Once { get; private set; } = [];

    /// <summary>Places that may sound wrong and want to be listened to.</summary>
    public List<string> Remarks { get; } = [];

    public double StepSeconds => 15 / Tempo;
    public int Steps(List<string> order) => order.Sum(s => sections[s].Chords.Count) * Bar;

    /// <summary>All notes of one instrument over a list of sections, in seconds from its start.</summary>
    public List<Event> Events(string part, List<string> order)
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
            var old = sections[words[3]];
            section = new() { Chords = old.Chords, Lines = new(old.Lines), Level = old.Level };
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

        /// <summary>Decibels for everything in it.</summary>
        public double Level;
    }

    /// <summary>One musician: turns bars into notes, a little loose in time and strength.</summary>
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

        public readonly List<Event> Events = [];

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
                string text = line.Bars[bar % line.Bars.Length], place = $"section {name} bar {bar + 1} of {part}";
                if (text.Length == score.Bar && text.All("xXo.".Contains)) PlayDrums(text, start + bar * score.Bar);
                else PlayNotes(text, section.Chords[bar], start + bar * score.Bar, place);
            }
        }

        void PlayDrums(string bar, int start)
        {
            for (int i = 0; i < bar.Length; i++)
                if (bar[i] != '.') Add(start + i, 1, 60, bar[i] == 'X' ? 1 : bar[i] == 'x' ? .8f : .45f);
        }

        void PlayNotes(string bar, Chord[] chords, int start, string place)
        {
            int at = 0, length = 4;
            foreach (string token in Words(bar))
            {
                float velocity = token.EndsWith('!') ? 1 : token.EndsWith('?') ? .5f : .78f;
                var pieces = token.TrimEnd('!', '?').Split('.');
                if (pieces.Length > 1) length = int.Parse(pieces[1], CultureInfo.InvariantCulture);
                var chord = chords[Math.Min(chords.Length - 1, at * chords.Length / score.Bar)];
                if (pieces[0] == "~") ExtendLastNotes(length);
                else if (pieces[0] == "*") PlayChords(chords, start, at, length, velocity);
                else if (pieces[0] != "-")
                    foreach (string one in pieces[0].Split('+'))
                    {
                        double midi = PitchOf(one, chord, length, place);
                        float growth = double.IsNaN(previousMidi) ? 0 : (float)Math.Clamp(midi - previousMidi, -7, 7) * .015f; // louder on the way up
                        Add(start + at, length, midi, velocity * Accent(at, length) * (1 + growth));
                        previousMidi = midi;
                    }
                at += length;
            }
            if (at != score.Bar) throw new FormatException($"{score.Name} {place} has {at} steps, not {score.Bar}: {bar}");
        }

        /// <summary>Where the harmony changes within a bar, a held chord changes too.</summary>
        void PlayChords(Chord[] chords, int start, int at, int length, float velocity)
        {
            int each = score.Bar / chords.Length;
            for (int now = at, next; now < at + length; now = next)
            {
                next = Math.Min(at + length, (now / each + 1) * each);
                voicing = chords[now / each].Voice(register, voicing);
                foreach (int midi in voicing) Add(start + now, next - now, midi, velocity * Accent(now, next - now));
            }
        }

        /// <summary>Beats and long notes carry a phrase; what lies between them is lighter.</summary>
        static float Accent(int at, int length) => at == 0 ? 1.08f : at % 4 == 0 || length > 2 ? 1 : at % 2 == 0 ? .93f : .86f;

        double PitchOf(string note, Chord chord, int length, string place)
        {
            if (char.IsDigit(note[0]))
            {
                int step = int.Parse(note, CultureInfo.InvariantCulture);
                return step == 1 && followsBass ? Chord.Raise(chord.Bass, register) : Chord.Raise(chord.Root, register) + chord.Step(step);
            }
            double midi = Pitch.Parse(note);
            bool isLong = length >= 4 && score.Parts[part].Patch is not ("swell" or "tom");
            if (isLong && !chord.Has((int)midi) && chord.Has((int)midi - 1))
                score.Remarks.Add($"{score.Name} {place}: {note} rubs against {chord.Name}");
            return midi;
        }

        // Every note that began together with the last one.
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
