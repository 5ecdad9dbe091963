namespace Vell.SoundRenderer;

/// <summary>A small deterministic random number generator: the same seed text gives the same sound on every machine.</summary>
public sealed class Rng
{
    ulong state;

    public Rng(string seed)
    {
        // An FNV-1a hash of the text. It doesn't begin with the usual value, but another one would change all sounds.
        state = 1469598103934665603;
        foreach (char c in seed)
            state = (state ^ c) * 1099511628211;
        // Skips the first numbers, which are similar for similar texts.
        Next();
        Next();
    }

    /// <summary>Returns the next number between 0 and 1.</summary>
    public float Next()
    {
        // The generator xorshift64*, of which 24 bits are used.
        state ^= state >> 12;
        state ^= state << 25;
        state ^= state >> 27;
        return ((state * 2685821657736338717) >> 40) / 16777216f;
    }

    /// <summary>Returns the next number between -1 and 1.</summary>
    public float Bipolar() => 2 * Next() - 1;
}
