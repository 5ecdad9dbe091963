using System.Security.Cryptography;
using System.Text;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>The format of requests and responses: a plain text header, and data that is encrypted with a key that only both sides know.</summary>
sealed class Envelope(MessageEncrypterDecrypter encrypter, Sessions sessions)
{
    /// <summary>Decrypts a request and finds its session. Returns null if the session has ended or the sender isn't its owner.</summary>
    /// <param name="getCredential">Selects the credential from which the game derived the key.</param>
    public (Session Session, IDataContainer Data)? Open(IDataContainer request, Func<Session, string> getCredential)
    {
        if (!request.TryGetStringValue("userID", out string? account) || !request.TryGetStringValue("bytes", out string? bytes)) return null;
        // Grouped by key, because for some requests it is the same in all sessions.
        foreach (var group in sessions.Of(account).GroupBy(getCredential))
        {
            if (!encrypter.TryDecryptMessage(group.Key, bytes, out string? json) || RequestReader.Parse(json) is not { } content) continue;
            string token = content.GetStringValue("sessionToken", "");
            if (group.FirstOrDefault(session => IsSame(token, session.Token)) is { } senderSession) return (senderSession, content.GetDataContainerValue("data") ?? new MutableDataContainer());
        }
        return null;
    }

    /// <summary>Encrypts a response.</summary>
    /// <param name="credential">The credential from which the game derives the key. Null if the game has none.</param>
    public string Close(PlainResponse response, string? credential)
    {
        var envelope = new MutableDataContainer();
        envelope.SetValue("statusCode", response.Status);
        if (response.Data != null) envelope.SetValue("bytes", encrypter.GenerateEncryptedMessage(credential, response.Data.ToJSON()!));
        return envelope.ToJSON()!;
    }

    static bool IsSame(string left, string right) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(left), Encoding.UTF8.GetBytes(right));
}
