using System.Numerics;

namespace Vell.Balance;

/// <summary>Random seeds for numbered battles.</summary>
static class Seeds
{
    /// <summary>
    /// Returns a hash of the battle's number. The number itself isn't random enough: consecutive seeds start with similar random numbers, so
    /// that some aliens would get better players than others.
    /// </summary>
    public static int Scramble(int number) => (int)BitOperations.Crc32C(crc: 0, (uint)number);
}
