using System.Text.RegularExpressions;

namespace Vell.SoundRenderer;

/// <summary>A chord, with pitch classes for building voicings and numbered steps (1 3 5 7 8 ...) for patterns.</summary>
public sealed class Chord
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["maj9"] = [0, 2, 4, 7, 11],
        ["m9"] = [0, 2, 3, 7, 10],
        ["9"] = [0, 2, 4, 7, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["aug"] = [0, 4, 8],
        ["m7b5"] = [0, 3, 6, 10],
        ["7b9"] = [0, 1, 4, 7, 10],
        ["maj7#11"] = [0, 4, 6, 7, 11],
    };
    public readonly int Root, Bass; public readonly int[] Tones; public readonly string Name;

    public Chord(string name)
    {
        Name = name;
        var match = Regex.Match(name, "^([A-G][#b]?)(.*?)(?:/([A-G][#b]?))?$");
        if (!match.Success || !Kinds.TryGetValue(match.Groups[2].Value, out var tones)) throw new FormatException("unknown chord " + name);
        Tones = tones;
        Root = (int)Pitch.Parse(match.Groups[1].Value + "-1");
        Bass = match.Groups[3].Success ? (int)Pitch.Parse(match.Groups[3].Value + "-1") : Root;
    }

    public int Step(int step)
    {
        int octave = (step - 1) / 7, degree = (step - 1) % 7 + 1;
        int Pick(int low, int high, int defaultValue) => Tones.FirstOrDefault(t => t >= low && t <= high, defaultValue);
        return 12 * octave + degree switch
        {
            1 => 0,
            2 => 2,
            3 => Pick(3, 5, Pick(1, 2, 7)),
            4 => 5,
            5 => Pick(6, 8, 7),
            6 => 9,
            _ => Pick(9, 11, 12)
        };
    }

    /// <summary>
    /// Returns all tones close together, with the lowest near the floor and as little movement from the previous chord as possible. Avoids
    /// semitones, which sound harsh on held notes. The root of a large chord, or of one with a major seventh, is left to the bass.
    /// </summary>
    public int[] Voice(int floor, int[] previousNotes)
    {
        const int Below = 4, Grating = 24, MajorSeventh = 11;
        var tones = Tones.Length > 4 || Tones.Contains(MajorSeventh) ? Tones[1..] : Tones;
        return Enumerable.Range(floor - Below, 12).Select(Above).MinBy(Cost)!;

        int[] Above(int lowest) => [.. tones.Select(tone => Raise(Root + tone, lowest)).Order()];

        double Cost(int[] notes)
        {
            double cost = Math.Abs(notes[0] - floor) * .5;
            for (int i = 1; i < notes.Length; i++)
                if (notes[i] - notes[i - 1] == 1) cost += Grating;
            foreach (int note in notes) cost += previousNotes.Select(other => Math.Abs(note - other)).DefaultIfEmpty().Min();
            return cost;
        }
    }

    public static int Raise(int pitchClass, int floor) => floor + ((pitchClass - floor) % 12 + 12) % 12;
    public bool Has(int midi) => Tones.Any(t => (Root + t - midi) % 12 == 0);
}
