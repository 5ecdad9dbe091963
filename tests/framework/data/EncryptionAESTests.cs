using System.Security.Cryptography;
using Vell.Framework.Data;

namespace Vell.Framework.Tests.Data;

public class EncryptionAESTests
{
    readonly EncryptionAES aes = new(new("0123456789abcdef", "fedcba9876543210"));

    [Fact]
    public void The_message_form_is_what_the_server_speaks()
    {
        byte[] encrypted = aes.Encrypt("abc");
        using var plain = Aes.Create();
        plain.Key = "0123456789abcdef"u8.ToArray();

        Assert.Equal("\ufeffabc"u8.ToArray(), plain.DecryptCbc(encrypted, "fedcba9876543210"u8.ToArray()));
        Assert.Equal(32, aes.Encrypt("thirteenchars").Length);
        Assert.True(aes.TryDecrypt(encrypted, out string? text));
        Assert.Equal("abc", text);
    }

    [Fact]
    public void Wrong_keys_and_foreign_bytes_are_told_apart_from_nothing()
    {
        Assert.Equal("Key must have length = 16", Assert.Throws<ArgumentException>(() => aes.SetKey("short")).Message);
        Assert.Throws<CryptographicException>(() => aes.TryDecrypt([1, 2, 3], out _));
        Assert.False(aes.TryDecrypt([], out _));
    }
}
