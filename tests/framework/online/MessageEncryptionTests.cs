using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class MessageEncryptionTests
{
    const string KeyBase = "0123456789ABCDEF";

    readonly MessageEncrypterDecrypter encrypter = new(KeyBase);

    [Theory]
    [InlineData(null, "0123456789ABCDEF")]
    [InlineData("wxyz", "wxyz456789ABCDEF")]
    [InlineData("a-longer-session", "-session89ABCDEF")]
    public void The_encryption_key_of_a_message_starts_with_the_end_of_the_credential(string? credential, string key)
    {
        string message = encrypter.GenerateEncryptedMessage(credential, """{"a":1}""");
        using var aes = new EncryptionAES(new(key, message[..16]));

        Assert.True(aes.TryDecrypt(Convert.FromBase64String(message[16..]), out string? decrypted));
        Assert.Equal("""{"a":1}""", decrypted);
        Assert.NotEqual(message, encrypter.GenerateEncryptedMessage(credential, decrypted));
        Assert.True(encrypter.TryDecryptMessage(credential, message, out decrypted));
        Assert.Equal("""{"a":1}""", decrypted);
    }

    [Theory]
    [InlineData("""{ "statusCode": 352 }""", 352)]
    [InlineData("""{ "bytes": "?" }""", 356)]
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456" }""", 356)]
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456*" }""", 356)]
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456QUJD" }""", 356)]
    public void An_answer_without_readable_data_still_has_a_status_code(string answer, int status)
    {
        var unwrapper = new StandardSessionRequestPayloadUnwrapper(encrypter, new SimpleEncryptionKeyProvider());

        unwrapper.TryExtractResponsePayload(MutableDataContainer.JSONToMutableDataContainer(answer)!, out var data, out int code);

        Assert.Equal((null, status), (data, code));
    }
}
