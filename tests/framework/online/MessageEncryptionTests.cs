/*
 * Checks how messages are encrypted with a credential and which status code results from a
 * response that can't be read. The first test takes a message apart itself and decrypts it with a
 * key stated in the test data, before MessageEncrypterDecrypter may read its own message. The
 * second passes broken responses to StandardSessionRequestPayloadUnwrapper and looks only at the
 * two values it hands out.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class MessageEncryptionTests
{
    const string SharedKey = "0123456789ABCDEF";

    /// <summary>The number of characters before the encrypted data, which are the initialisation vector.</summary>
    const int VectorLength = 16;

    readonly MessageEncrypterDecrypter encrypter = new(SharedKey);

    /// <summary>
    /// The last 8 characters of the credential at most replace as many at the start of the shared
    /// key: "wxyz" replaces 4, "a-longer-session" only contributes "-session". Null leaves the
    /// shared key as it is.
    /// </summary>
    [Theory]
    [InlineData(null, SharedKey)]
    [InlineData("wxyz", "wxyz456789ABCDEF")]
    [InlineData("a-longer-session", "-session89ABCDEF")]
    public void The_encryption_key_of_a_message_starts_with_the_end_of_the_credential(string? credential, string key)
    {
        string message = encrypter.GenerateEncryptedMessage(credential, """{"a":1}""");
        // The vector is readable text in front of the Base64 data, so it can be cut off before
        // decoding.
        using var aes = new EncryptionAES(new(key, message[..VectorLength]));

        Assert.True(aes.TryDecrypt(Convert.FromBase64String(message[VectorLength..]), out string? decrypted));
        Assert.Equal("""{"a":1}""", decrypted);
        // Each message has a new vector.
        Assert.NotEqual(message, encrypter.GenerateEncryptedMessage(credential, decrypted));
        Assert.True(encrypter.TryDecryptMessage(credential, message, out decrypted));
        Assert.Equal("""{"a":1}""", decrypted);
    }

    [Theory]
    [InlineData("""{ "statusCode": 352 }""", SystemStatusCode.SessionFailure_InvalidSessionToken)]
    [InlineData("""{ "bytes": "?" }""", SystemStatusCode.SessionFailure_MalformedResponse)]
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456" }""", SystemStatusCode.SessionFailure_MalformedResponse)]      // only a vector
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456*" }""", SystemStatusCode.SessionFailure_MalformedResponse)]     // no Base64
    [InlineData("""{ "statusCode": 100, "bytes": "1234567890123456QUJD" }""", SystemStatusCode.SessionFailure_MalformedResponse)]  // not encrypted
    public void A_response_without_readable_data_still_has_a_status_code(string response, SystemStatusCode expected)
    {
        var unwrapper = new StandardSessionRequestPayloadUnwrapper(encrypter, new SimpleEncryptionKeyProvider());

        // A 352 without bytes is passed on, whereas the 100 of the last three rows is replaced
        // because their bytes are unreadable.
        unwrapper.TryExtractResponsePayload(MutableDataContainer.JSONToMutableDataContainer(response)!, out var data, out int statusCode);

        Assert.Null(data);
        Assert.Equal(expected, (SystemStatusCode)statusCode);
    }
}
