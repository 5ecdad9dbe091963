using System.Security.Cryptography;
using Vell.Game.Profile;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>Who has an account, and the proof that it is theirs. Whoever asks has to wait; the token says when nobody waits any more.</summary>
public sealed class Accounts(Database database, int hashRounds)
{
    // Players type the id on other devices: nothing in it looks like something else.
    const string IdCharacters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int IdLength = 10, SecretLength = 64;

    // Who asks for an account that doesn't exist waits as long as for one that does.
    readonly SecretHash dummyHash = SecretHash.CreateDummy(hashRounds);
    readonly HashWork work = new();

    /// <summary>Only here is the secret known in clear.</summary>
    public async Task<(string Id, string Secret)> Create(CancellationToken isGone)
    {
        string id = RandomNumberGenerator.GetString(IdCharacters, IdLength);
        string secret = RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
        var hash = await Hash(secret, isGone);
        database.RunInTransaction(() => database.Run("INSERT INTO account (id, salt, hash, rounds) VALUES ($1, $2, $3, $4)", id, hash.Salt, hash.Hash, hash.Rounds));
        return (id, secret);
    }

    public async Task<bool> VerifySecret(string id, string secret, CancellationToken isGone)
    {
        var stored = database.RunInTransaction(() => Find(id));
        if (!await work.Run(() => (stored ?? dummyHash).Matches(secret), isGone) || stored == null) return false;
        // The setting has changed since: this is the only moment at which the hash can follow.
        if (stored.Rounds != hashRounds) Store(id, await Hash(secret, isGone), stored);
        return true;
    }

    /// <summary>From now on the account counts as secured by its owner.</summary>
    public async Task Secure(string id, string secret, CancellationToken isGone)
    {
        Store(id, await Hash(secret, isGone));
        database.RunInTransaction(() => new PlayerProfile(database, id).SetTag(nameof(VellUserTag.secured)));
    }

    Task<SecretHash> Hash(string secret, CancellationToken isGone) => work.Run(() => SecretHash.Of(secret, hashRounds), isGone);

    /// <param name="old">Only in place of this one: the player may have chosen another secret in the meantime.</param>
    void Store(string id, SecretHash hash, SecretHash? old = null) => database.RunInTransaction(() => database.Run(
        "UPDATE account SET salt = $2, hash = $3, rounds = $4 WHERE id = $1 AND hash = coalesce($5, hash)", id, hash.Salt, hash.Hash, hash.Rounds, old?.Hash));

    SecretHash? Find(string id) => database.Read(
        "SELECT salt, hash, rounds FROM account WHERE id = $1",
        static row => new SecretHash((byte[])row[0], (byte[])row[1], row.GetInt32(2)), id).FirstOrDefault();
}
