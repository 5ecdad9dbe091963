using System.Security.Cryptography;
using Vell.Framework.Data;
using Vell.Server.Changes;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>One run of a player's game.</summary>
public sealed record Session(long Number, string Account, string Token);

/// <summary>What a game begins with.</summary>
public sealed record SessionStart(string Token, int NextIndex, IMutableDataContainer Profile, int Count, int SecondsPlayed);

/// <summary>A player may have several, on several devices, until one of them changes the profile: that one ends the others.</summary>
public sealed class Sessions(Database database, TimeProvider clock)
{
    const int TokenLength = 32, MostUnused = 5;

    // 0 is how the game marks what has no number yet.
    const int FirstIndex = 1;

    long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <param name="now">For the player, who may be a developer on another day.</param>
    public SessionStart Start(string account, DateTime now)
    {
        string token = RandomNumberGenerator.GetHexString(TokenLength);
        // Only what needs the database is done in its turn: others wait for theirs.
        var (rows, count, seconds) = database.RunInTransaction(() =>
        {
            database.Run("INSERT INTO session (token, account, next_index, last_seen) VALUES ($1, $2, $3, $4)", token, account, FirstIndex, Now);
            ForgetUnused(account);
            // A clock that is set right while somebody plays adds decades.
            var (count, seconds) = database.Read(
                "UPDATE account SET sessions = sessions + 1 WHERE id = $1 RETURNING sessions, min(seconds_played, $2)",
                static row => (row.GetInt32(0), row.GetInt32(1)), account, int.MaxValue)[0];
            var profile = new PlayerProfile(database, account);
            Map.RemoveExpired(profile, now);
            LootBoxes.RepairStartTime(profile, now);
            return (profile.ReadAll(), count, seconds);
        });
        return new(token, FirstIndex, PlayerProfile.ToContainer(rows), count, seconds);
    }

    /// <summary>
    /// Each request is tried with the keys of all sessions of its account, so there may not be thousands. The one that has changed something
    /// stays: its game may come back with more.
    /// </summary>
    void ForgetUnused(string account) => database.Run(
        """
        DELETE FROM session WHERE account = $1 AND next_index = $2
            AND number NOT IN (SELECT number FROM session WHERE account = $1 ORDER BY number DESC LIMIT $3)
        """, account, FirstIndex, MostUnused);

    /// <summary>The latest first.</summary>
    public List<Session> Of(string account) => database.RunInTransaction(() => database.Read(
        "SELECT number, account, token FROM session WHERE account = $1 ORDER BY number DESC",
        static row => new Session(row.GetInt64(0), row.GetString(1), row.GetString(2)), account));

    /// <summary>Within a turn: the index of the modification that the session must send next; null when it has ended.</summary>
    internal int? NextIndexOf(Session session) =>
        // By its token: the number of one that has ended is given out again.
        database.Read("SELECT next_index FROM session WHERE token = $1", static row => (int?)row.GetInt32(0), session.Token).FirstOrDefault();

    /// <summary>Within a turn: the session has changed the profile.</summary>
    internal void Advance(Session session)
    {
        database.Run("DELETE FROM session WHERE account = $1 AND number <> $2", session.Account, session.Number);
        database.Run(
            "UPDATE account SET seconds_played = seconds_played + max(0, $2 - (SELECT last_seen FROM session WHERE number = $3)) WHERE id = $1",
            session.Account, Now, session.Number);
        database.Run("UPDATE session SET next_index = next_index + 1, last_seen = $2 WHERE number = $1", session.Number, Now);
    }
}
