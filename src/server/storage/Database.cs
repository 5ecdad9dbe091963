using Microsoft.Data.Sqlite;
using SQLitePCL;
using Vell.Engine;

namespace Vell.Server.Storage;

/// <summary>
/// Everything that the server remembers, in one file. Work on it comes in turns, one at a time; each is kept whole, also when the power
/// fails right after, or not at all. Usable from any thread.
/// </summary>
public sealed class Database : IDisposable
{
    const string FileName = "players.db";

    /// <summary>In seconds, for another program that holds the file. Games are patient for longer.</summary>
    const int LongestWait = 5;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly Lock turns = new();

    Database(string file)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = LongestWait }.ToString());
        connection.Open();
        try
        {
            // Tokens of running sessions lie in it.
            PrivateFile.RestrictToOwner(file);
            Run("PRAGMA journal_mode = WAL");
            Run("PRAGMA synchronous = FULL");
            Run("PRAGMA foreign_keys = ON");
            RunInTransaction(() => Schema.Upgrade(this, file));
            // "Unable to get the page", "failed to get page 12": what the disk doesn't give out just now isn't damaged.
            if (Read("PRAGMA quick_check(1)", static row => row.GetString(0))[0] is not "ok" and var fault)
                throw fault.Contains(" get ") ? new IOException($"{file} can't be read: {fault}") : new SqliteException(fault, raw.SQLITE_CORRUPT);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <param name="setsDamagedAside">Begins another one then; otherwise a damaged one is an error.</param>
    /// <exception cref="NewerDatabaseException"/>
    public static Database Open(string folder, bool setsDamagedAside = false)
    {
        string file = Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        try
        {
            return OpenUndamaged(file);
        }
        catch (SqliteException error) when (IsCorruptionError(error))
        {
            if (!setsDamagedAside) throw new InvalidOperationException($"{file} is damaged: {error.Message}", error);
            string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmssfff}";
            foreach (string part in (ReadOnlySpan<string>)["", "-wal", "-shm"])
                if (File.Exists(file + part)) File.Move(file + part, aside + part);
            ErrorOutput.Write($"The players' data was damaged and lies in {aside} now: {error.Message}");
            return new(file);
        }
    }

    static Database OpenUndamaged(string file)
    {
        try
        {
            return new(file);
        }
        catch (SqliteException error) when (IsCorruptionError(error))
        {
            // A read error during the check looks like corruption, too. If it persists, reading the whole file throws an IOException here.
            using (var whole = File.OpenRead(file)) whole.CopyTo(Stream.Null);
            return new(file);
        }
    }

    static bool IsCorruptionError(SqliteException error) => error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB;

    /// <summary>Whether the file can't be written just now, as on a full disk. The same work may succeed later.</summary>
    public static bool IsTransientError(Exception error) => error is SqliteException
    {
        SqliteErrorCode: raw.SQLITE_FULL or raw.SQLITE_BUSY or raw.SQLITE_LOCKED or raw.SQLITE_IOERR or raw.SQLITE_READONLY or raw.SQLITE_CANTOPEN,
    };

    /// <summary>Does the work in one transaction. What it throws undoes all of it.</summary>
    public T RunInTransaction<T>(Func<T> work)
    {
        lock (turns)
        {
            Run("BEGIN IMMEDIATE");
            try
            {
                var result = work();
                Run("COMMIT");
                return result;
            }
            catch
            {
                // Some errors have ended the transaction already.
                if (raw.sqlite3_get_autocommit(connection.Handle) == 0) Run("ROLLBACK");
                throw;
            }
        }
    }

    public void RunInTransaction(Action work) => RunInTransaction(() =>
    {
        work();
        return true;
    });

    /// <summary>Only within a turn. The values take the places of $1, $2 ...; answers how many rows it changed.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>Only within a turn.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(row(reader));
        return rows;
    }

    public void Dispose()
    {
        lock (turns)
        {
            foreach (var command in commands.Values) command.Dispose();
            connection.Dispose();
        }
    }

    SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++) command.Parameters.Add(new() { ParameterName = $"${i + 1}" });
            commands.Add(sql, command);
        }
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }
}
