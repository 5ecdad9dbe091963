using System.Security.Cryptography;
using Vell.Framework.Data;
using Vell.Server.Changes;
using Vell.Server.Storage;

namespace Vell.Server.Players;

/// <summary>One run of a player's game.</summary>
public sealed record Session(long Number, string Account, string Token);

/// <summary>The data that a game receives at the start of a session.</summary>
/// <param name="NextIndex">The index of the session's first modification.</param>
/// <param name="Count">The number of the player's sessions, including this one.</param>
/// <param name="SecondsPlayed">In all earlier sessions together.</param>
public sealed record SessionStart(string Token, int NextIndex, IMutableDataContainer Profile, int Count, int SecondsPlayed);

/// <summary>
/// Manages the players' sessions. A player may have several on different devices, until one of them changes the profile and thereby ends the
/// others.
/// </summary>
public sealed class Sessions(Database database, TimeProvider clock)
{
    const int TokenLength = 32, MaxUnusedSessions = 5;

    // 0 is how the game marks modifications that don't have an index yet.
    const int FirstIndex = 1;

    long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <param name="now">The player's current time. Developers can choose another date.</param>
    public SessionStart Start(string account, DateTime now)
    {
        string token = RandomNumberGenerator.GetHexString(TokenLength);
        // Only the database work is done in the transaction, because other requests wait for it to end.
        var (rows, count, seconds) = database.RunInTransaction(() =>
        {
            database.Run("INSERT INTO session (token, account, next_index, last_seen) VALUES ($1, $2, $3, $4)", token, account, FirstIndex, Now);
            DeleteUnused(account);
            // The sum may exceed the range of an int, because a clock that is corrected during a session adds decades.
            var (count, seconds) = database.Read(
                "UPDATE account SET sessions = sessions + 1 WHERE id = $1 RETURNING sessions, min(seconds_played, $2)",
                static row => (row.GetInt32(0), row.GetInt32(1)), account, int.MaxValue)[0];
            var profile = new PlayerProfile(database, account);
            MapProgressChanges.RemoveExpired(profile, now);
            LootBoxes.RepairStartTime(profile, now);
            return (profile.ReadAll(), count, seconds);
        });
        return new(token, FirstIndex, PlayerProfile.ToContainer(rows), count, seconds);
    }

    /// <summary>
    /// Deletes old sessions that haven't changed anything. There must not be thousands, because each request is tried with the keys of all
    /// sessions of its account. The session that has changed the profile is kept, because its game may continue.
    /// </summary>
    void DeleteUnused(string account) => database.Run(
        """
        DELETE FROM session WHERE account = $1 AND next_index = $2
            AND number NOT IN (SELECT number FROM session WHERE account = $1 ORDER BY number DESC LIMIT $3)
        """, account, FirstIndex, MaxUnusedSessions);

    /// <summary>Returns the account's sessions, the latest first.</summary>
    public List<Session> Of(string account) => database.RunInTransaction(() => database.Read(
        "SELECT number, account, token FROM session WHERE account = $1 ORDER BY number DESC",
        static row => new Session(row.GetInt64(0), row.GetString(1), row.GetString(2)), account));

    /// <summary>
    /// Returns the index of the modification that the session must send next, or null if the session has ended. Must be called within a
    /// transaction.
    /// </summary>
    internal int? NextModificationIndexOf(Session session) =>
        // Searched by its token, because the number of an ended session may be reused.
        database.Read("SELECT next_index FROM session WHERE token = $1", static row => (int?)row.GetInt32(0), session.Token).FirstOrDefault();

    /// <summary>Records that the session has changed the profile, and ends the player's other sessions. Must be called within a transaction.</summary>
    internal void Advance(Session session)
    {
        database.Run("DELETE FROM session WHERE account = $1 AND number <> $2", session.Account, session.Number);
        database.Run(
            "UPDATE account SET seconds_played = seconds_played + max(0, $2 - (SELECT last_seen FROM session WHERE number = $3)) WHERE id = $1",
            session.Account, Now, session.Number);
        database.Run("UPDATE session SET next_index = next_index + 1, last_seen = $2 WHERE number = $1", session.Number, Now);
    }
}
