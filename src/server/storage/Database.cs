using Microsoft.Data.Sqlite;
using SQLitePCL;
using Vell.Engine;

namespace Vell.Server.Storage;

/// <summary>
/// The server's database in a single file. Transactions run one at a time, and are safe on the disk once they are committed, even if the power
/// fails right after. Thread-safe.
/// </summary>
public sealed class Database : IDisposable
{
    const string FileName = "players.db", CopySuffix = ".copy", LogSuffix = "-wal";

    /// <summary>In seconds, for a lock by another program. Games wait longer than that for a response.</summary>
    const int LockTimeout = 5;

    readonly string file;
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly Lock transactionLock = new();

    Database(string file)
    {
        this.file = file;
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = LockTimeout }.ToString());
        connection.Open();
        try
        {
            // The file contains the tokens of running sessions.
            PrivateFile.RestrictToOwner(file);
            Run("PRAGMA journal_mode = WAL");
            Run("PRAGMA synchronous = FULL");
            Run("PRAGMA foreign_keys = ON");
            RunInTransaction(() => Schema.Upgrade(this, file));
            // "Unable to get the page" and "failed to get page 12" mean a read error, not corruption.
            if (Read("PRAGMA quick_check(1)", static row => row.GetString(0))[0] is not "ok" and var checkResult)
                throw checkResult.Contains(" get ") ? new IOException($"{file} can't be read: {checkResult}") : new SqliteException(checkResult, raw.SQLITE_CORRUPT);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <param name="setsDamagedAside">
    /// Whether a damaged database is renamed and replaced by its copy, or by a new one if there is no intact copy. If false, damage causes an exception.
    /// </param>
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
            if (!setsDamagedAside) throw new InvalidOperationException($"{file} is damaged, restore a backup of its folder: {error.Message}", error);
            // Precise enough for two names in a row, in case the copy is damaged, too.
            string damagedCopy = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmssfffffff}";
            foreach (string suffix in (ReadOnlySpan<string>)["", LogSuffix, "-shm"])
                if (File.Exists(file + suffix)) File.Move(file + suffix, damagedCopy + suffix);
            ErrorOutput.Write($"The database was damaged and has been moved to {damagedCopy}: {error.Message}");
            if (!File.Exists(file + CopySuffix)) return new(file);
            File.Move(file + CopySuffix, file);
            // If the copy is damaged, too, it is also renamed.
            return Open(folder, setsDamagedAside);
        }
    }

    static Database OpenUndamaged(string file)
    {
        // SQLite would take a missing or empty file for a new database.
        if (File.Exists(file + CopySuffix) && new FileInfo(file) is not { Exists: true, Length: > 0 }) throw new SqliteException("the file is missing or empty", raw.SQLITE_NOTADB);
        try
        {
            return new(file);
        }
        catch (SqliteException error) when (IsCorruptionError(error))
        {
            // A temporary read error during the check looks like corruption, too. If it persists, this throws an IOException instead.
            using (var stream = File.OpenRead(file)) stream.CopyTo(Stream.Null);
            return new(file);
        }
    }

    static bool IsCorruptionError(SqliteException error) => error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB;

    /// <summary>Whether the file can't be accessed at the moment, for example because the disk is full. The same work may succeed later.</summary>
    public static bool IsTransientError(Exception error) => error is SqliteException
    {
        SqliteErrorCode: raw.SQLITE_FULL or raw.SQLITE_BUSY or raw.SQLITE_LOCKED or raw.SQLITE_IOERR or raw.SQLITE_READONLY or raw.SQLITE_CANTOPEN,
    };

    /// <summary>
    /// Copies the database to a file beside it, from which <see cref="Open"/> can restore it. Does nothing if the copy is up to date, and keeps the older
    /// copy if the disk is full or the database turns out to be damaged.
    /// </summary>
    public void KeepCopy()
    {
        string copy = file + CopySuffix, newCopy = copy + ".new";
        lock (transactionLock)
        {
            // The write-ahead log is empty until something changes. After a run that was killed, it still contains that run's changes.
            if (File.Exists(copy) && new FileInfo(file + LogSuffix) is { Exists: true, Length: 0 }) return;
            try
            {
                // Creates an empty file first, so that the data is never readable by others. This also overwrites the rest of an interrupted copy.
                File.Create(newCopy).Dispose();
                PrivateFile.RestrictToOwner(newCopy);
                Run("VACUUM INTO $1", newCopy);
                File.Move(newCopy, copy, overwrite: true);
            }
            catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
            {
                ErrorOutput.Write($"Can't back up the database: {error.Message}");
            }
        }
    }

    /// <summary>Runs the work in a transaction, which is rolled back if an exception is thrown.</summary>
    public T RunInTransaction<T>(Func<T> work)
    {
        lock (transactionLock)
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

    /// <summary>
    /// Executes a statement and returns the number of changed rows. The values replace $1, $2 and so on. Must be called within a transaction, except
    /// for the settings that the constructor makes.
    /// </summary>
    public int Run(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>Executes a query. Must be called within a transaction.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> readRow, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(readRow(reader));
        return rows;
    }

    public void Dispose()
    {
        lock (transactionLock)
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
