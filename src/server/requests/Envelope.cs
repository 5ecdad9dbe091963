using System.Security.Cryptography;
using System.Text;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>What games send and get: who speaks stands in clear, all else is encrypted with something that only both sides know.</summary>
sealed class Envelope(MessageEncrypterDecrypter encrypter, Sessions sessions)
{
    /// <summary>Finds the session that the request belongs to; null: it has ended, or somebody else speaks.</summary>
    /// <param name="keyOf">What the game took the key from.</param>
    public (Session Session, IDataContainer Data)? Open(IDataContainer request, Func<Session, string> keyOf)
    {
        if (!request.TryGetStringValue("userID", out string? account) || !request.TryGetStringValue("bytes", out string? bytes)) return null;
        // Some requests have the same key in all sessions.
        foreach (var group in sessions.Of(account).GroupBy(keyOf))
        {
            if (!encrypter.TryDecryptMessage(group.Key, bytes, out string? json) || RequestReader.Parse(json) is not { } inner) continue;
            string token = inner.GetStringValue("sessionToken", "");
            if (group.FirstOrDefault(session => IsSame(token, session.Token)) is { } found) return (found, inner.GetDataContainerValue("data") ?? new MutableDataContainer());
        }
        return null;
    }

    public string Close(Reply reply, string? keyBasis)
    {
        var envelope = new MutableDataContainer();
        envelope.SetValue("statusCode", reply.Status);
        if (reply.Data != null) envelope.SetValue("bytes", encrypter.GenerateEncryptedMessage(keyBasis, reply.Data.ToJSON()!));
        return envelope.ToJSON()!;
    }

    static bool IsSame(string left, string right) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(left), Encoding.UTF8.GetBytes(right));
}
