namespace Vell.Server.Storage;

/// <summary>How the database's tables came to be. A step that has been released never changes; what is new comes as another step.</summary>
static class Schema
{
    static readonly string[] migrations =
    [
        """
        CREATE TABLE account (
            id TEXT PRIMARY KEY,
            salt BLOB NOT NULL,
            hash BLOB NOT NULL,
            rounds INTEGER NOT NULL,
            sessions INTEGER NOT NULL DEFAULT 0,
            seconds_played INTEGER NOT NULL DEFAULT 0
        ) WITHOUT ROWID;

        CREATE TABLE session (
            number INTEGER PRIMARY KEY,
            token TEXT NOT NULL UNIQUE,
            account TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            next_index INTEGER NOT NULL DEFAULT 1,
            last_seen INTEGER NOT NULL
        );
        CREATE INDEX session_of_account ON session (account);

        -- What a session was told, in case it asks again.
        CREATE TABLE answer (
            session INTEGER NOT NULL REFERENCES session ON DELETE CASCADE,
            modification INTEGER NOT NULL,
            changes TEXT NOT NULL,
            PRIMARY KEY (session, modification)
        ) WITHOUT ROWID;

        -- The profile: things under the words that the game knows them by, in the order in which they came.
        CREATE TABLE record (
            number INTEGER PRIMARY KEY,
            account TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            kind TEXT NOT NULL,
            id TEXT NOT NULL,
            data TEXT NOT NULL,
            UNIQUE (account, kind, id)
        );

        CREATE TABLE redeemed_code (code TEXT NOT NULL, account TEXT NOT NULL, PRIMARY KEY (code, account)) WITHOUT ROWID;
        CREATE TABLE purchase (id TEXT PRIMARY KEY, account TEXT NOT NULL) WITHOUT ROWID;
        """,
        """
        -- What was bought in the game's own store: first paid for, then granted, then confirmed by the game.
        DROP TABLE purchase;
        CREATE TABLE store_order (
            id TEXT PRIMARY KEY,
            account TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            sku TEXT NOT NULL,
            signature TEXT NOT NULL,
            is_granted INTEGER NOT NULL DEFAULT 0,
            is_confirmed INTEGER NOT NULL DEFAULT 0
        ) WITHOUT ROWID;
        CREATE INDEX store_order_of_account ON store_order (account);
        """,
    ];

    public static void Upgrade(Database database, string file)
    {
        long version = database.Read("PRAGMA user_version", row => row.GetInt64(0))[0];
        if (version > migrations.Length) throw new NewerDatabaseException(file);
        if (version == migrations.Length) return;
        foreach (string step in migrations[(int)version..]) database.Run(step);
        database.Run($"PRAGMA user_version = {migrations.Length}");
    }
}

/// <summary>What a newer program has written is not touched.</summary>
public sealed class NewerDatabaseException(string file) : InvalidOperationException($"{file} was made by a newer version of this program; start that one");
