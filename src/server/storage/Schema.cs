namespace Vell.Server.Storage;

/// <summary>The database's tables, as a list of migrations. Released migrations must never change; add a new one instead.</summary>
static class Schema
{
    static readonly string[] migrations =
    [
        // In the table account, "rounds" is the number of hash iterations, and "sessions" the number of sessions so far. In session, "next_index" is the
        // index of the next modification; the table answer calls that index "modification".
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

        -- The latest answers of each session, in case a request is repeated.
        CREATE TABLE answer (
            session INTEGER NOT NULL REFERENCES session ON DELETE CASCADE,
            modification INTEGER NOT NULL,
            changes TEXT NOT NULL,
            PRIMARY KEY (session, modification)
        ) WITHOUT ROWID;

        -- The entries of the profiles, by the kind and id that the game uses, in the order in which they were added.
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
        -- Purchases in the game's own store. An order is paid, then granted, then confirmed by the game.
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
        foreach (string migration in migrations[(int)version..]) database.Run(migration);
        database.Run($"PRAGMA user_version = {migrations.Length}");
    }
}

/// <summary>Thrown if the database was written by a newer version of this program. The file isn't changed then.</summary>
public sealed class NewerDatabaseException(string file) : InvalidOperationException($"{file} was written by a newer version of this program. Install that version");
