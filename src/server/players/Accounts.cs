using System.Security.Cryptography;
using Vell.Game.Profile;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>Creates accounts and verifies their secrets. Requests may have to wait; the token cancels them when the client has disconnected.</summary>
public sealed class Accounts(Database database, int hashRounds)
{
    // Leaves out characters that look alike, because players type the ID on other devices.
    const string IdCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int IdLength = 10, SecretLength = 64;

    // Used for unknown accounts, so that the response time doesn't reveal whether an account exists.
    readonly SecretHash dummyHash = SecretHash.CreateDummy(hashRounds);
    readonly HashWork hashWork = new();

    /// <summary>Creates an account. Only a hash of the returned secret is stored.</summary>
    public async Task<(string Id, string Secret)> Create(CancellationToken cancellation)
    {
        string id = RandomNumberGenerator.GetString(IdCharacters, IdLength);
        string secret = RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
        var hash = await Hash(secret, cancellation);
        database.RunInTransaction(() => database.Run("INSERT INTO account (id, salt, hash, rounds) VALUES ($1, $2, $3, $4)", id, hash.Salt, hash.Hash, hash.Rounds));
        return (id, secret);
    }

    public async Task<bool> VerifySecret(string id, string secret, CancellationToken cancellation)
    {
        var storedHash = database.RunInTransaction(() => Find(id));
        if (!await hashWork.Run(() => (storedHash ?? dummyHash).Matches(secret), cancellation) || storedHash == null) return false;
        // The setting has changed since the hash was stored. It can only be updated now, while the secret is known in plain text.
        if (storedHash.Rounds != hashRounds) StoreHash(id, await Hash(secret, cancellation), storedHash);
        return true;
    }

    /// <summary>Replaces the secret and marks the account as secured by its owner.</summary>
    public async Task ReplaceSecret(string id, string secret, CancellationToken cancellation)
    {
        StoreHash(id, await Hash(secret, cancellation));
        database.RunInTransaction(() => new PlayerProfile(database, id).SetTag(nameof(VellUserTag.secured)));
    }

    Task<SecretHash> Hash(string secret, CancellationToken cancellation) => hashWork.Run(() => SecretHash.Of(secret, hashRounds), cancellation);

    /// <param name="oldHash">If given, only this hash is replaced, because the player may have chosen another secret in the meantime.</param>
    void StoreHash(string id, SecretHash hash, SecretHash? oldHash = null) => database.RunInTransaction(() => database.Run(
        "UPDATE account SET salt = $2, hash = $3, rounds = $4 WHERE id = $1 AND hash = coalesce($5, hash)", id, hash.Salt, hash.Hash, hash.Rounds, oldHash?.Hash));

    SecretHash? Find(string id) => database.Read(
        "SELECT salt, hash, rounds FROM account WHERE id = $1",
        static row => new SecretHash((byte[])row[0], (byte[])row[1], row.GetInt32(2)), id).FirstOrDefault();
}
