using System.Diagnostics;
using Vell.Framework.Data;

namespace Vell.Framework.SaveLoad;

/// <summary>
/// Keeps a save file with two older generations beside it. At every moment the main file or the newer backup is whole, and a file that
/// is damaged is set aside under another name before anything is written, never overwritten and never made a backup. As long as one
/// that may be whole could not be opened, nothing is written at all.
/// </summary>
public sealed class RedundantSaveFileManager(IFileByteBufferReaderWriter lowLevelReaderWriter, IRedundantSaveConfigMapper savePathConfig)
{
    static readonly TimeSpan BackupAge = TimeSpan.FromSeconds(5);

    readonly HashSet<string> damagedFiles = [];
    string? unopenedFile;

    public string TempFilePath(string filePath) => $"{filePath}.{savePathConfig.SaveFileTemporaryExtension}";
    public string BackupFilePath(string filePath) => $"{filePath}.{savePathConfig.SaveFileBackupExtension}";
    public string BackupFilePathSecondary(string filePath) => $"{filePath}.{savePathConfig.SaveFileBackupExtensionSecondary}";

    /// <summary>Loads the main file or else the newest readable backup; the result is that of the last file tried.</summary>
    public FileLoadResult TryReadByteBuffer(string filePath, IByteBufferDeserializeValidator validator) =>
        TryLoad(filePath, validator, out var mainFileLoadResult, out var backupFileLoadResult)
            ? FileLoadResult.Success
            : backupFileLoadResult ?? mainFileLoadResult;

    /// <summary>Hands the data over to be written in the background; nothing is thrown, a failure is logged and tried again later.</summary>
    public void WriteByteBuffer(string filePath, IByteBuffer buffer)
    {
        Log.Current.Write("Saving...");
        // The writer's thread works for no world.
        var log = Log.Current;
        SaveFileQueue.Of(filePath).Add(buffer, data =>
        {
            try
            {
                WriteSaveFiles(filePath, data);
            }
            catch (Exception e)
            {
                log.Error($"SAVE: Cannot write '{filePath}': {e.Message}");
                throw;
            }
        });
    }

    public void EraseByteBuffer(string filePath) => ClearSaveFiles(filePath);

    /// <summary>Waits until all that was handed over for this file is on the disk, or has failed once more.</summary>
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
        damagedFiles.Clear();
        unopenedFile = null;
        backupFileLoadResult = null;
        mainFileLoadResult = TryLoadFromFile(filePath, validator);
        if (mainFileLoadResult == FileLoadResult.Success) return true;
        switch (mainFileLoadResult)
        {
            case FileLoadResult.FileNotFound: Log.Current.Write("SAVE: Main save file not found, attempting to load backup."); break;
            case FileLoadResult.FileCorrupt: Log.Current.Warning("SAVE: Main save corrupt! Attempting to load backup."); break;
            default: Log.Current.Error("SAVE: Main save cannot be opened! Attempting to load backup, without saving anything."); break;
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
            default: Log.Current.Error("SAVE: Secondary backup save cannot be opened! Starting without saving anything."); break;
        }
        return false;
    }

    /// <summary>A file that is busy, as virus scanners and backup programs make it, gets some time to become free.</summary>
    public FileLoadResult TryLoadFromFile(string filePath, IByteBufferDeserializeValidator validator)
    {
        var result = TryLoadOnce(filePath, validator);
        for (int pause = 50; result == FileLoadResult.FileUnavailable && pause < 1000; pause *= 2)
        {
            Thread.Sleep(pause);
            result = TryLoadOnce(filePath, validator);
        }
        if (result == FileLoadResult.FileCorrupt) damagedFiles.Add(filePath);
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
        catch (Exception e)
        {
            Log.Current.Warning($"SAVE: Exception while loading file '{filePath}': {e.Message}");
            result = FileLoadResult.FileCorrupt;
        }
        return result;
    }

    /// <summary>
    /// Writes the new file beside the main one and then puts it in its place in one step. The file it replaces becomes a backup once
    /// the newer backup is more than five seconds old.
    /// </summary>
    public void WriteSaveFiles(string filePath, IByteBuffer buffer)
    {
        if (unopenedFile != null) throw new IOException($"'{unopenedFile}' could not be opened and must not be lost; start again to save");
        string temporary = TempFilePath(filePath), backup = BackupFilePath(filePath), secondary = BackupFilePathSecondary(filePath);
        lowLevelReaderWriter.WriteByteBuffer(temporary, buffer);
        SetDamagedFilesAside();

        var backupTime = DateTimeOrBeginning(backup);
        var secondaryTime = DateTimeOrBeginning(secondary);
        bool isBackupNewer = backupTime > secondaryTime;
        bool isBackupDue = (isBackupNewer ? backupTime : secondaryTime) < DateTime.UtcNow - BackupAge;

        if (isBackupDue && File.Exists(filePath))
            File.Replace(temporary, filePath, isBackupNewer ? secondary : backup, ignoreMetadataErrors: true);
        else
            File.Move(temporary, filePath, overwrite: true);
    }

    /// <summary>When the file was written. One from the future, after the clock was changed, counts as older than all others.</summary>
    public static DateTime DateTimeOrBeginning(string path)
    {
        var time = File.GetLastWriteTimeUtc(path);
        return time > DateTime.UtcNow ? DateTime.MinValue : time;
    }

    void SetDamagedFilesAside()
    {
        foreach (string path in damagedFiles)
        {
            if (File.Exists(path)) File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmssfff}");
        }
        damagedFiles.Clear();
    }
}
