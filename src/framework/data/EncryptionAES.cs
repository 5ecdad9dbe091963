using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Vell.Framework.Data;

/// <summary>Encrypts and decrypts strings with AES-128 in CBC mode. The key and the initialisation vector can change between messages.</summary>
public sealed class EncryptionAES : IDisposable
{
    /// <summary>Of the key and the initialisation vector, in ASCII characters.</summary>
    const int KeyLength = 16;

    readonly Aes aes = Aes.Create();

    public EncryptionAES(Configuration configuration)
    {
        SetKey(configuration.Key);
        SetInitializationVector(configuration.InitializationVector);
    }

    public void SetKey(string newKey) => aes.Key = Bytes(newKey, "Key");

    public void SetInitializationVector(string initVec) => aes.IV = Bytes(initVec, "Initialization Vector");

    public byte[] Encrypt(string toEncrypt)
    {
        if (string.IsNullOrEmpty(toEncrypt)) throw new ArgumentNullException("plainText");
        // Begins with a byte order mark, which TryDecrypt skips.
        byte[] plain = [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(toEncrypt)];
        return aes.EncryptCbc(plain, aes.IV);
    }

    /// <summary>Returns false only for empty input.</summary>
    /// <exception cref="CryptographicException">The data is corrupted or was encrypted with another key.</exception>
    public bool TryDecrypt(byte[]? toDecrypt, [NotNullWhen(true)] out string? decrypted)
    {
        decrypted = null;
        if (toDecrypt == null || toDecrypt.Length == 0) return false;

        using var reader = new StreamReader(new MemoryStream(aes.DecryptCbc(toDecrypt, aes.IV)), Encoding.UTF8);
        decrypted = reader.ReadToEnd();
        return true;
    }

    public void Dispose() => aes.Dispose();

    static byte[] Bytes(string text, string name)
    {
        if (text?.Length != KeyLength) throw new ArgumentException($"{name} must have length = {KeyLength}");
        return Encoding.UTF8.GetBytes(text);
    }

    public sealed class Configuration(string key, string initializationVector)
    {
        public string Key { get; set; } = key;
        public string InitializationVector { get; set; } = initializationVector;
    }
}
