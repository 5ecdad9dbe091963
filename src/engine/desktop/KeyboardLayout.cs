namespace Vell.Engine;

static class KeyboardLayout
{
    const int ScanCodeOfA = 4;

    /// <summary>
    /// The letter by which shortcuts know a key. A layout without Latin letters has them where an English keyboard does.
    /// </summary>
    /// <param name="symbol">What the key types.</param>
    /// <param name="place">The number of its place on the keyboard.</param>
    public static char LetterOf(int symbol, int place)
    {
        if (symbol < 128) return (char)symbol;
        return place is >= ScanCodeOfA and < ScanCodeOfA + 26 ? (char)('a' + place - ScanCodeOfA) : '\0';
    }
}
