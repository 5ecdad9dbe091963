/*
 * Turns the server's envelope into data and a status code. The code is read first from the plain
 * part, then "bytes" is decrypted with the provider's key and parsed as JSON.
 */
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Decrypts a response and extracts its data and status code.</summary>
public sealed class StandardSessionRequestPayloadUnwrapper(MessageEncrypterDecrypter encrypter, IEncryptionKeyProvider keyProvider)
    : ISessionRequestPayloadUnwrapper
{
    /// <summary>
    /// On false, the data is null and the code is SessionFailure_MalformedResponse, even if the
    /// envelope held a valid code. SessionRequestMarshaller relies on this, as it looks only at the
    /// code. True with null data means that only a status came.
    /// </summary>
    public bool TryExtractResponsePayload(IDataContainer wrappedResponse, out IDataContainer? responseData, out int statusCode)
    {
        responseData = null;
        if (!CommonSessionRequestHeaderParameters.TryParseStatusCode(wrappedResponse, out statusCode)) return Fail(out statusCode);
        // Without "bytes", the response contains only its status code.
        if (!wrappedResponse.TryGetStringValue("bytes", out string? bytes) || bytes.Length == 0) return true;
        if (!encrypter.TryDecryptMessage(keyProvider.KeyBasis, bytes, out string? json)) return Fail(out statusCode);
        responseData = MutableDataContainer.JSONToMutableDataContainer(json);
        if (responseData != null) return true;

        Snitch.LogWarning($"Could not parse response JSON into data container: {json.Length} characters");
        return Fail(out statusCode);
    }

    static bool Fail(out int statusCode)
    {
        statusCode = (int)SystemStatusCode.SessionFailure_MalformedResponse;
        return false;
    }
}
