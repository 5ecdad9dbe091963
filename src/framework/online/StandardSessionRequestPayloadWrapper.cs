using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Wraps a request for sending: the common parameters and the user ID in plain text, the session token and the data encrypted.</summary>
public sealed class StandardSessionRequestPayloadWrapper(
    CommonSessionRequestHeaderParameters commonParameters, ISessionCredentialsProvider credentials,
    MessageEncrypterDecrypter encrypter, IEncryptionKeyProvider keyProvider) : ISessionRequestPayloadWrapper
{
    public IMutableDataContainer WrapPayloadForTransmission(IMutableDataContainer requestData)
    {
        var envelope = new MutableDataContainer();
        commonParameters.ApplyParameters(envelope);
        envelope.SetValue("userID", credentials.UserID ?? "");

        var encryptedPart = new MutableDataContainer();
        if (credentials.SessionToken is { Length: > 0 } token) encryptedPart.SetValue("sessionToken", token);
        encryptedPart.SetValue("data", requestData);
        envelope.SetValue("bytes", encrypter.GenerateEncryptedMessage(keyProvider.KeyBasis, encryptedPart.ToJSON() ?? "{}"));
        return envelope;
    }
}
