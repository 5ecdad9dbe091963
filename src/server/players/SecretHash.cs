using System.Security.Cryptography;
using System.Text;

namespace Vell.Server.Players;

/// <summary>The salted hash of an account's secret. It is slow to compute, so that secrets can't be guessed from a stolen database.</summary>
public sealed record SecretHash(byte[] Salt, byte[] Hash, int Rounds)
{
    const int SaltLength = 16, HashLength = 32;

    public static SecretHash Of(string secret, int rounds)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return new(salt, Derive(secret, salt, rounds), rounds);
    }

    /// <summary>Creates a hash that matches no secret, but takes as long to check as any other.</summary>
    public static SecretHash CreateDummy(int rounds)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(rounds);
        return new(new byte[SaltLength], new byte[HashLength], rounds);
    }

    public bool Matches(string secret) => CryptographicOperations.FixedTimeEquals(Hash, Derive(secret, Salt, Rounds));

    static byte[] Derive(string secret, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(secret), salt, rounds, HashAlgorithmName.SHA256, HashLength);
}
