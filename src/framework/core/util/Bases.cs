namespace Kestra.Vantrel.Util;

/// <summary>Converts numbers to and from text with any set of digits. 0 is the empty string.</summary>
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

    /// <summary>Converts the text to upper case first. Throws if it contains other characters or if the number is too large.</summary>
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
