using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>Note names to MIDI numbers: C4 is 60. "440hz" is a frequency.</summary>
public static class Pitch
{
    public static double Parse(string s)
    {
        if (s.EndsWith("hz")) return 69 + 12 * Math.Log2(Curve.Number(s[..^2]) / 440);
        int i = 1, n = Class(s[0]);
        while (i < s.Length && (s[i] == '#' || s[i] == 'b')) n += s[i++] == '#' ? 1 : -1;
        return n + 12 * (int.Parse(s[i..], CultureInfo.InvariantCulture) + 1);
    }

    public static int Class(char letter) => "C.D.EF.G.A.B".IndexOf(letter);
}
