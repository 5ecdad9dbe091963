/*
 * Appends the events of each report to a log file and answers with a status code. Add turns a
 * whole report into bytes before Write takes the lock, so only the size check, the move and the
 * append run one at a time. A full log replaces the previous one, whose events are then gone.
 */
using System.Text;
using Microsoft.Extensions.Logging;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Storage;

namespace Vell.Server.Requests;

/// <summary>Logs the events that games report, including birth dates, as one line of JSON each. The files take up at most twice the maximum length.</summary>
sealed class AnalyticsLog
{
    readonly string file, previousFile;
    readonly long maxFileLength;
    readonly ILogger logger;
    readonly Lock writeLock = new();

    public AnalyticsLog(string folder, long maxFileLength, ILogger logger)
    {
        (file, previousFile) = (Path.Combine(folder, "analytics.jsonl"), Path.Combine(folder, "analytics.last.jsonl"));
        (this.maxFileLength, this.logger) = (maxFileLength, logger);
        try
        {
            // Covers files left by an earlier run. A missing file is skipped, because Write
            // restricts the one it creates.
            foreach (string existingFile in (ReadOnlySpan<string>)[file, previousFile])
                if (File.Exists(existingFile)) PrivateFile.RestrictToOwner(existingFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            logger.LogWarning("Other users of this machine may be able to read the reports from games: {Reason}", error.Message);
        }
    }

    public PlainResponse Add(IDataContainer request)
    {
        if (!request.TryGetDataContainerListValue("events", out var events)) return new((int)ProfileStatusCode.PostAnalyticsEvent_MalformedEvent);
        // Each event ends with a line break, so the next report can be appended directly.
        byte[] lines = Encoding.UTF8.GetBytes(string.Concat(events.Select(static gameEvent => gameEvent.ToJSON() + "\n")));
        try
        {
            Write(lines);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Returns an error that the game ignores, because players can't do anything about it.
            logger.LogWarning("Can't store a report from a game: {Reason}", error.Message);
            return new((int)ProfileStatusCode.PostAnalyticsEvent_Unknown);
        }
        return new((int)ProfileStatusCode.Success);
    }

    void Write(byte[] lines)
    {
        lock (writeLock)
        {
            // With a limit of 1000, a log of 900 bytes still takes 100 more, but 101 move it away
            // first. A report is never split between the files.
            if (new FileInfo(file) is { Exists: true } log && log.Length + lines.Length > maxFileLength) log.MoveTo(previousFile, overwrite: true);
            using var stream = new FileStream(file, FileMode.Append);
            // Done before the events are written, because the file may have just been created.
            PrivateFile.RestrictToOwner(file);
            stream.Write(lines);
        }
    }
}
