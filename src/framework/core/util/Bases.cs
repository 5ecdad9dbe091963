namespace Kestra.Vantrel.Util;

/// <summary>Writes numbers with the digits of any alphabet; 0 is the empty text.</summary>
public static class Bases
{
    public const string Base36Characters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    public static string Encode(long input, string baseCharacters)
    {
        if (input < 0) throw new ArgumentOutOfRangeException(nameof(input), input, "input cannot be negative");
        string digits = "";
        for (; input != 0; input /= baseCharacters.Length) digits = baseCharacters[(int)(input % baseCharacters.Length)] + digits;
        return digits;
    }

    /// <summary>Upper-cases the text first. One with other characters, or too large a number, is an error.</summary>
    public static long Decode(string input, string baseCharacters)
    {
        long number = 0;
        foreach (char character in input.ToUpperInvariant())
        {
            int digit = baseCharacters.IndexOf(character);
            if (digit < 0) throw new FormatException($"'{input}' has characters other than {baseCharacters}");
            number = checked(number * baseCharacters.Length + digit);
        }
        return number;
    }
}
