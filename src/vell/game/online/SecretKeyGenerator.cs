using System.Security.Cryptography;
using System.Text;

namespace Vell.Game.Online;

/// <summary>Derives an account's secret from the player's password. The password itself is never sent or stored.</summary>
public sealed class SecretKeyGenerator
{
    public string GenerateSecretKeyFromPassword(string password, string userID) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(password + userID)));
}
