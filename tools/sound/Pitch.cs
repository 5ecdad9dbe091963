using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>Converts note names to MIDI numbers, C4 to 60, and also frequencies such as "440hz".</summary>
public static class Pitch
{
    /// <summary>Parses a note such as "F#5" or "Bb3". A frequency can give a number with a fraction.</summary>
    public static double Parse(string text)
    {
        // The A with 440 Hz has the number 69.
        if (text.EndsWith("hz")) return 69 + 12 * Math.Log2(Curve.ParseNumber(text[..^2]) / 440);
        int i = 1, semitone = text != "" && char.IsLetter(text[0]) ? GetSemitonesAboveC(text[0]) : -1;
        bool isNote = semitone >= 0;
        while (i < text.Length && (text[i] == '#' || text[i] == 'b')) semitone += text[i++] == '#' ? 1 : -1;
        if (!isNote || !int.TryParse(text[i..], CultureInfo.InvariantCulture, out int octave))
            throw new FormatException($"unknown note '{text}', must be written like F#5, Bb3 or 440hz");
        // Octave -1 begins at number 0.
        return semitone + 12 * (octave + 1);
    }

    // The position of the letter is its distance from C in semitones. Dots stand for the black keys.
    static int GetSemitonesAboveC(char letter) => "C.D.EF.G.A.B".IndexOf(letter);
}
