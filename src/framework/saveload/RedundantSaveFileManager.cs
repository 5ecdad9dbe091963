using System.Diagnostics;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Stores a save file and two older backups. At any time, the main file or the newer backup is intact. Corrupt files are renamed before anything
/// is written, so that they are neither overwritten nor used as backups. Nothing is written at all while a file that may be intact can't be
/// opened.
/// </summary>
public sealed class RedundantSaveFileManager(IFileByteBufferReaderWriter lowLevelReaderWriter, IRedundantSaveConfigMapper savePathConfig)
{
    static readonly TimeSpan BackupAge = TimeSpan.FromSeconds(5);

    readonly HashSet<string> corruptFiles = [];
    string? unopenedFile;

    public string TempFilePath(string filePath) => $"{filePath}.{savePathConfig.SaveFileTemporaryExtension}";
    public string BackupFilePath(string filePath) => $"{filePath}.{savePathConfig.SaveFileBackupExtension}";
    public string BackupFilePathSecondary(string filePath) => $"{filePath}.{savePathConfig.SaveFileBackupExtensionSecondary}";

    /// <summary>Loads the main file or else the newest readable backup; the result is that of the last file tried.</summary>
    public FileLoadResult TryReadByteBuffer(string filePath, IByteBufferDeserializeValidator validator) =>
        TryLoad(filePath, validator, out var mainFileLoadResult, out var backupFileLoadResult)
            ? FileLoadResult.Success
            : backupFileLoadResult ?? mainFileLoadResult;

    /// <summary>Queues the data to be written in the background. Never throws: failures are logged and retried later.</summary>
    public void WriteByteBuffer(string filePath, IByteBuffer buffer)
    {
        Log.Current.Write("Saving...");
        // Log.Current belongs to the calling thread's world, and the writer's thread has none.
        var log = Log.Current;
        SaveFileQueue.Of(filePath).Add(buffer, data =>
        {
            try
            {
                WriteSaveFiles(filePath, data);
            }
            catch (Exception error)
            {
                log.Error($"SAVE: Cannot write '{filePath}': {error.Message}");
                throw;
            }
        });
    }

    public void EraseByteBuffer(string filePath) => ClearSaveFiles(filePath);

    /// <summary>Waits until all queued data for this file is on the disk or has failed after one more attempt.</summary>
    public static void CompleteWrites(string filePath) => SaveFileQueue.Of(filePath).Complete();

    public void ClearSaveFiles(string filePath)
    {
        SaveFileQueue.Of(filePath).Drop();
        unopenedFile = null;
        if (!Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(filePath)))) return;
        File.Delete(filePath);
        File.Delete(TempFilePath(filePath));
        File.Delete(BackupFilePath(filePath));
        File.Delete(BackupFilePathSecondary(filePath));
    }

    public bool TryLoad(string filePath, IByteBufferDeserializeValidator validator, out FileLoadResult mainFileLoadResult,
        out FileLoadResult? backupFileLoadResult)
    {
        CompleteWrites(filePath);
        corruptFiles.Clear();
        unopenedFile = null;
        backupFileLoadResult = null;
        mainFileLoadResult = TryLoadFromFile(filePath, validator);
        if (mainFileLoadResult == FileLoadResult.Success) return true;
        switch (mainFileLoadResult)
        {
            case FileLoadResult.FileNotFound: Log.Current.Write("SAVE: Main save file not found, attempting to load backup."); break;
            case FileLoadResult.FileCorrupt: Log.Current.Warning("SAVE: Main save corrupt! Attempting to load backup."); break;
            default: Log.Current.Error("SAVE: Main save cannot be opened! Attempting to load backup. Nothing will be saved until the game is restarted."); break;
        }

        string backup = BackupFilePath(filePath), secondary = BackupFilePathSecondary(filePath);
        bool isBackupNewer = File.GetLastWriteTimeUtc(backup) > File.GetLastWriteTimeUtc(secondary);

        backupFileLoadResult = TryLoadFromFile(isBackupNewer ? backup : secondary, validator);
        switch (backupFileLoadResult)
        {
            case FileLoadResult.Success: Log.Current.Warning("SAVE: Loaded backup save file successfully."); return true;
            case FileLoadResult.FileNotFound: Log.Current.Warning("SAVE: No primary backup save found; checking second backup."); break;
            case FileLoadResult.FileCorrupt: Log.Current.Error("SAVE: Primary backup save corrupt! Checking second backup."); break;
            default: Log.Current.Error("SAVE: Primary backup save cannot be opened! Checking second backup."); break;
        }

        backupFileLoadResult = TryLoadFromFile(isBackupNewer ? secondary : backup, validator);
        switch (backupFileLoadResult)
        {
            case FileLoadResult.Success: Log.Current.Warning("SAVE: Loaded secondary backup save file successfully."); return true;
            case FileLoadResult.FileNotFound: Log.Current.Warning("SAVE: No secondary backup save found; creating new save file."); break;
            case FileLoadResult.FileCorrupt: Log.Current.Error("SAVE: Secondary backup save corrupt! Creating new save file."); break;
            default: Log.Current.Error("SAVE: Secondary backup save cannot be opened! Nothing will be saved until the game is restarted."); break;
        }
        return false;
    }

    /// <summary>Loads a file. If it can't be opened, for example because of a virus scanner or backup program, retries for about 1.5 seconds.</summary>
    public FileLoadResult TryLoadFromFile(string filePath, IByteBufferDeserializeValidator validator)
    {
        var result = TryLoadOnce(filePath, validator);
        for (int pauseMilliseconds = 50; result == FileLoadResult.FileUnavailable && pauseMilliseconds < 1000; pauseMilliseconds *= 2)
        {
            Thread.Sleep(pauseMilliseconds);
            result = TryLoadOnce(filePath, validator);
        }
        if (result == FileLoadResult.FileCorrupt) corruptFiles.Add(filePath);
        if (result == FileLoadResult.FileUnavailable) unopenedFile = filePath;
        return result;
    }

    FileLoadResult TryLoadOnce(string filePath, IByteBufferDeserializeValidator validator)
    {
        FileLoadResult result;
        try
        {
            long start = Stopwatch.GetTimestamp();
            result = lowLevelReaderWriter.TryReadByteBuffer(filePath, out var buffer);
            SaveTiming.Log("ReadTime", start);

            start = Stopwatch.GetTimestamp();
            if (result == FileLoadResult.Success && !validator.TryDeserializeAndValidate(buffer!)) result = FileLoadResult.FileCorrupt;
            SaveTiming.Log("DeserializeTime", start);
        }
        catch (Exception error)
        {
            Log.Current.Warning($"SAVE: Exception while loading file '{filePath}': {error.Message}");
            result = FileLoadResult.FileCorrupt;
        }
        return result;
    }

    /// <summary>
    /// Writes a temporary file and moves it over the main file in one step. If the newer backup is more than five seconds old, the replaced file
    /// takes the place of the older one.
    /// </summary>
    public void WriteSaveFiles(string filePath, IByteBuffer buffer)
    {
        if (unopenedFile != null) throw new IOException($"'{unopenedFile}' could not be opened and would be lost. Restart the game to save again");
        string temporary = TempFilePath(filePath), backup = BackupFilePath(filePath), secondary = BackupFilePathSecondary(filePath);
        lowLevelReaderWriter.WriteByteBuffer(temporary, buffer);
        RenameCorruptFiles();

        var backupTime = DateTimeOrBeginning(backup);
        var secondaryTime = DateTimeOrBeginning(secondary);
        bool isBackupNewer = backupTime > secondaryTime;
        bool isBackupDue = (isBackupNewer ? backupTime : secondaryTime) < DateTime.UtcNow - BackupAge;

        if (isBackupDue && File.Exists(filePath))
            File.Replace(temporary, filePath, isBackupNewer ? secondary : backup, ignoreMetadataErrors: true);
        else
            File.Move(temporary, filePath, overwrite: true);
    }

    /// <summary>
    /// The time when the file was last written. A time in the future, caused by a changed clock, counts as the oldest. For a missing file, the
    /// system returns a time in the year 1601.
    /// </summary>
    public static DateTime DateTimeOrBeginning(string path)
    {
        var time = File.GetLastWriteTimeUtc(path);
        return time > DateTime.UtcNow ? DateTime.MinValue : time;
    }

    void RenameCorruptFiles()
    {
        foreach (string path in corruptFiles)
        {
            if (File.Exists(path)) File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmssfff}");
        }
        corruptFiles.Clear();
    }
}
