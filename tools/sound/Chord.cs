using System.Text.RegularExpressions;

namespace Vell.SoundRenderer;

/// <summary>A chord, with pitch classes for building voicings and scale degrees (1 3 5 7 8 ...) for patterns.</summary>
public sealed class Chord
{
    const int Octave = 12;

    /// <summary>The tones of each kind of chord, in semitones above its root.</summary>
    static readonly Dictionary<string, int[]> TonesByKind = new()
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

    /// <summary>The root and the lowest note, as semitones above C.</summary>
    public readonly int Root, Bass;

    /// <summary>In semitones above the root.</summary>
    public readonly int[] Tones;
    public readonly string Name;

    public Chord(string name)
    {
        Name = name;
        var match = Regex.Match(name, "^([A-G][#b]?)(.*?)(?:/([A-G][#b]?))?$");
        if (!match.Success || !TonesByKind.TryGetValue(match.Groups[2].Value, out var tones))
            throw new FormatException($"unknown chord '{name}', must be a note from A to G and one of: {string.Join(' ', TonesByKind.Keys).Trim()}");
        Tones = tones;
        // In octave -1, the MIDI number of a note is its distance from C.
        Root = (int)Pitch.Parse(match.Groups[1].Value + "-1");
        Bass = match.Groups[3].Success ? (int)Pitch.Parse(match.Groups[3].Value + "-1") : Root;
    }

    /// <summary>
    /// Returns the distance of a scale degree from the root, in semitones: 1 is the root, 3, 5 and 7 are tones of the chord, the others belong to
    /// the major scale, and 8 begins the next octave.
    /// </summary>
    public int GetSemitones(int degree)
    {
        int octave = (degree - 1) / 7, degreeInOctave = (degree - 1) % 7 + 1;
        // A missing third is replaced by the chord's fourth, second or fifth, and a missing seventh by its sixth or the octave.
        return Octave * octave + degreeInOctave switch
        {
            1 => 0,
            2 => 2,
            3 => FindTone(3, 5, defaultValue: FindTone(1, 2, defaultValue: 7)),
            4 => 5,
            5 => FindTone(6, 8, defaultValue: 7),
            6 => 9,
            _ => FindTone(9, 11, defaultValue: Octave)
        };

        int FindTone(int min, int max, int defaultValue) => Tones.FirstOrDefault(tone => tone >= min && tone <= max, defaultValue);
    }

    /// <summary>
    /// Returns the notes of the chord, close together, with the lowest near <paramref name="register"/> and as little movement from the previous
    /// chord as possible. Avoids semitones, which sound harsh on held notes. The root of a large chord, or of one with a major seventh, is left to
    /// the bass. All notes are MIDI numbers.
    /// </summary>
    public int[] GetVoicing(int register, int[] previousNotes)
    {
        const int MaxBelowRegister = 4, SemitoneCost = 24, MajorSeventh = 11;
        var tones = Tones.Length > 4 || Tones.Contains(MajorSeventh) ? Tones[1..] : Tones;
        return Enumerable.Range(register - MaxBelowRegister, Octave).Select(ArrangeAbove).MinBy(Cost)!;

        int[] ArrangeAbove(int lowestNote) => [.. tones.Select(tone => GetNoteAbove(Root + tone, lowestNote)).Order()];

        double Cost(int[] notes)
        {
            double cost = Math.Abs(notes[0] - register) * .5;
            for (int i = 1; i < notes.Length; i++)
                if (notes[i] - notes[i - 1] == 1) cost += SemitoneCost;
            foreach (int note in notes) cost += previousNotes.Select(other => Math.Abs(note - other)).DefaultIfEmpty().Min();
            return cost;
        }
    }

    /// <summary>Returns the MIDI number of the lowest note of this name that isn't below another note.</summary>
    /// <param name="semitonesAboveC">Stands for the note in any octave.</param>
    public static int GetNoteAbove(int semitonesAboveC, int lowestNote) =>
        lowestNote + ((semitonesAboveC - lowestNote) % Octave + Octave) % Octave;

    public bool Contains(int midi) => Tones.Any(tone => (Root + tone - midi) % Octave == 0);
}
