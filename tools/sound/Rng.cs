namespace Vell.SoundRenderer;

/// <summary>A small deterministic random number generator: the same seed text gives the same sound on every machine.</summary>
public sealed class Rng
{
    ulong state;
    public Rng(string seed)
    {
        state = 1469598103934665603;
        foreach (char c in seed)
            state = (state ^ c) * 1099511628211;
        Next();
        Next();
    }

    public float Next() // 0 to 1
    {
        state ^= state >> 12;
        state ^= state << 25;
        state ^= state >> 27;
        return ((state * 2685821657736338717) >> 40) / 16777216f;
    }

    public float Bipolar() => 2 * Next() - 1;
}
