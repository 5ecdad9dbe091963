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

    /// <summary>How many of a credential's last characters are part of the key.</summary>
    const int CredentialCharacters = 8;
    const int KeyLength = 16, VectorLength = 16;
    const string VectorCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    readonly string keyBase;

    /// <param name="keyBase">16 ASCII characters, the same for the game and the server.</param>
    public MessageEncrypterDecrypter(string keyBase)
    {
        if (!IsKeyBase(keyBase))
            throw new ArgumentException($"The key base must have {KeyLength} ASCII characters");
        this.keyBase = keyBase;
    }

    public static bool IsKeyBase(string text) => text.Length == KeyLength && System.Text.Ascii.IsValid(text);

    /// <param name="credential">
    /// The <see cref="IEncryptionKeyProvider.KeyBasis"/>, which both sides know. Its last 8 characters replace the beginning of the key base. Null to
    /// use the key base alone.
    /// </param>
    public string GenerateEncryptedMessage(string? credential, string message)
    {
        string vector = RandomNumberGenerator.GetString(VectorCharacters, VectorLength);
        using var aes = new EncryptionAES(new(KeyFor(credential), vector));
        return vector + Convert.ToBase64String(aes.Encrypt(message));
    }

    /// <summary>Returns false if the text is corrupt or was encrypted with another key.</summary>
    public bool TryDecryptMessage(string? credential, string encryptedText, [NotNullWhen(true)] out string? decrypted)
    {
        decrypted = null;
        if (encryptedText.Length <= VectorLength) return false;
        try
        {
            using var aes = new EncryptionAES(new(KeyFor(credential), encryptedText[..VectorLength]));
            return aes.TryDecrypt(Convert.FromBase64String(encryptedText[VectorLength..]), out decrypted);
        }
        catch (Exception error) when (error is CryptographicException or FormatException)
        {
            Snitch.LogWarning($"A message can't be decrypted. Do the game and the server have the same key base? {error.Message}");
            return false;
        }
    }

    string KeyFor(string? credential)
    {
        if (string.IsNullOrEmpty(credential)) return keyBase;
        string keyStart = credential[Math.Max(0, credential.Length - CredentialCharacters)..];
        return keyStart + keyBase[keyStart.Length..];
    }
}
