using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>Converts note names to MIDI numbers, C4 to 60, and also frequencies such as "440hz".</summary>
public static class Pitch
{
    public static double Parse(string text)
    {
        if (text.EndsWith("hz")) return 69 + 12 * Math.Log2(Curve.Number(text[..^2]) / 440);
        int i = 1, semitone = Class(text[0]);
        while (i < text.Length && (text[i] == '#' || text[i] == 'b')) semitone += text[i++] == '#' ? 1 : -1;
        return semitone + 12 * (int.Parse(text[i..], CultureInfo.InvariantCulture) + 1);
    }

    public static int Class(char letter) => "C.D.EF.G.A.B".IndexOf(letter);
}
