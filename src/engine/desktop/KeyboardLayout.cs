namespace Vell.Engine;

static class KeyboardLayout
{
    const int ScanCodeOfA = 4;

    /// <summary>
    /// Returns the letter by which shortcuts identify a key. In a layout without Latin letters, it is the one at the same place on an
    /// English keyboard. '\0' if there is none.
    /// </summary>
    /// <param name="symbol">The character that the key types.</param>
    /// <param name="scanCode">The number of the key's place on the keyboard.</param>
    public static char LetterOf(int symbol, int scanCode)
    {
        if (symbol < 128) return (char)symbol;
        return scanCode is >= ScanCodeOfA and < ScanCodeOfA + 26 ? (char)('a' + scanCode - ScanCodeOfA) : '\0';
    }
}
