using System.Numerics;

namespace Vell.Balance;

/// <summary>Seeds for numbered bouts.</summary>
static class Seeds
{
    /// <summary>Neighbouring seeds begin with related draws, which would give some aliens the better players; mixed ones don't.</summary>
    public static int For(int number) => (int)BitOperations.Crc32C(0, (uint)number);
}
