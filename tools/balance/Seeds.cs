using System.Numerics;

namespace Vell.Balance;

/// <summary>Random seeds for numbered bouts.</summary>
static class Seeds
{
    /// <summary>Returns a hash of the number: consecutive seeds start with similar random numbers, which would give some aliens better players.</summary>
    public static int For(int number) => (int)BitOperations.Crc32C(0, (uint)number);
}
