using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>
/// Encrypts and decrypts the messages between game and server. This only stops casual reading; the real protection is the HTTPS connection.
/// Thread-safe.
/// </summary>
public sealed class MessageEncrypterDecrypter
{
    /// <summary>The default key base. It gives no protection from anybody who has the program.</summary>
    public const string DefaultKeyBase = "0000000000000000";

    const int KeyLength = 16, VectorLength = 16, LongestKeyBasis = 8;
    const string VectorCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    readonly string keyBase;

    /// <param name="keyBase">16 ASCII characters, the same for the game and the server.</param>
    public MessageEncrypterDecrypter(string keyBase)
    {
        if (!IsKeyBase(keyBase))
            throw new ArgumentException($"The key base must have {KeyLength} ASCII characters", nameof(keyBase));
        this.keyBase = keyBase;
    }

    public static bool IsKeyBase(string text) => text.Length == KeyLength && System.Text.Ascii.IsValid(text);

    /// <param name="keyBasis">A credential that both sides know. Its last 8 characters replace the beginning of the key base.</param>
    public string GenerateEncryptedMessage(string? keyBasis, string message)
    {
        string vector = RandomNumberGenerator.GetString(VectorCharacters, VectorLength);
        using var aes = new EncryptionAES(new(KeyFor(keyBasis), vector));
        return vector + Convert.ToBase64String(aes.Encrypt(message));
    }

    /// <summary>Returns false if the text is corrupt or was encrypted with another key.</summary>
    public bool TryDecryptMessage(string? keyBasis, string encryptedText, [NotNullWhen(true)] out string? decrypted)
    {
        decrypted = null;
        if (encryptedText.Length <= VectorLength) return false;
        try
        {
            using var aes = new EncryptionAES(new(KeyFor(keyBasis), encryptedText[..VectorLength]));
            return aes.TryDecrypt(Convert.FromBase64String(encryptedText[VectorLength..]), out decrypted);
        }
        catch (Exception e) when (e is CryptographicException or FormatException)
        {
            Snitch.LogWarning($"A message can't be decrypted: {e.Message}");
            return false;
        }
    }

    string KeyFor(string? keyBasis)
    {
        if (string.IsNullOrEmpty(keyBasis)) return keyBase;
        string start = keyBasis[Math.Max(0, keyBasis.Length - LongestKeyBasis)..];
        return start + keyBase[start.Length..];
    }
}
