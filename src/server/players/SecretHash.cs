using System.Security.Cryptography;
using System.Text;

namespace Vell.Server.Players;

/// <summary>What is kept of an account's secret. Made slowly, so that who steals the database can't guess the secrets.</summary>
public sealed record SecretHash(byte[] Salt, byte[] Hash, int Rounds)
{
    const int SaltLength = 16, HashLength = 32;

    public static SecretHash Of(string secret, int rounds)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return new(salt, Derive(secret, salt, rounds), rounds);
    }

    /// <summary>No secret fits, and finding out takes as long as with any other.</summary>
    public static SecretHash CreateDummy(int rounds)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(rounds);
        return new(new byte[SaltLength], new byte[HashLength], rounds);
    }

    public bool Matches(string secret) => CryptographicOperations.FixedTimeEquals(Hash, Derive(secret, Salt, Rounds));

    static byte[] Derive(string secret, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(secret), salt, rounds, HashAlgorithmName.SHA256, HashLength);
}
