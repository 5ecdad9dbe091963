/*
 * Checks EncryptionAES against the AES class of .NET, then its handling of unusable keys and data.
 */
using System.Security.Cryptography;
using System.Text;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class EncryptionAESTests
{
    const string Key = "0123456789abcdef", InitializationVector = "fedcba9876543210";

    readonly EncryptionAES aes = new(new(Key, InitializationVector));

    [Fact]
    public void Text_is_encrypted_by_AES_CBC_with_a_byte_order_mark_and_can_be_decrypted()
    {
        byte[] encrypted = aes.Encrypt("abc");
        // Decrypting with a separate implementation proves the format. A round trip alone would
        // also succeed if both directions shared a mistake.
        using var systemAes = Aes.Create();
        systemAes.Key = Encoding.ASCII.GetBytes(Key);

        Assert.Equal("\ufeffabc"u8.ToArray(), systemAes.DecryptCbc(encrypted, Encoding.ASCII.GetBytes(InitializationVector)));
        // The byte order mark (3 bytes) and 13 characters fill the first block of 16 bytes, so the padding needs a second one.
        Assert.Equal(32, aes.Encrypt("thirteenchars").Length);
        Assert.True(aes.TryDecrypt(encrypted, out string? text));
        Assert.Equal("abc", text);
    }

    [Fact]
    public void A_key_of_the_wrong_length_and_invalid_data_throw_but_empty_data_does_not()
    {
        Assert.Equal("Key must have length = 16", Assert.Throws<ArgumentException>(() => aes.SetKey("short")).Message);
        // CBC data comes in whole blocks of 16 bytes, so 3 bytes cannot be decrypted. Empty data
        // is reported by the return value instead.
        Assert.Throws<CryptographicException>(() => aes.TryDecrypt([1, 2, 3], out _));
        Assert.False(aes.TryDecrypt([], out _));
    }
}
