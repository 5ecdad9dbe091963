using Vell.Engine.Testing;

namespace Vell.Framework.Tests.SaveLoad;

/// <summary>Each save stores its number, so that a test can tell which one is loaded. 0 means that there is none.</summary>
public sealed class SaveFileTests : IDisposable
{
    readonly TestWorld test = new() { ExpectsErrors = true };
    readonly SaveFolder folder = new();

    public void Dispose()
    {
        folder.Dispose();
        test.Dispose();
    }

    [Fact]
    public void There_is_no_save_file_before_the_first_change_and_after_clearing()
    {
        var container = folder.Open();
        Assert.False(File.Exists(folder.Main));

        folder.Save(container, 1);
        Assert.Equal(1, folder.Load());

        container.ClearSave();
        Assert.False(File.Exists(folder.Main));
        Assert.Equal(0, container.Count);
    }

    [Fact]
    public void Nothing_is_written_while_saving_is_deferred()
    {
        var container = folder.Open();
        var firstDeferral = container.RequestDeferredSave();
        var secondDeferral = container.RequestDeferredSave();
        folder.Save(container, 1);
        firstDeferral.Finish();
        folder.Complete();
        Assert.False(File.Exists(folder.Main));

        secondDeferral.Finish();
        Assert.Equal(1, folder.Load());
    }

    /// <summary>The two backups are written in turn, and several saves in quick succession must not replace the older states.</summary>
    [Fact]
    public void Saves_that_are_old_enough_become_the_first_and_second_backup_in_turn()
    {
        var container = folder.Open();
        folder.Save(container, 1);
        Assert.False(File.Exists(folder.FirstBackup));

        folder.Save(container, 2);
        folder.Save(container, 3);
        Assert.True(File.Exists(folder.FirstBackup));
        Assert.False(File.Exists(folder.SecondBackup));

        folder.Age();
        folder.Save(container, 4);
        File.Delete(folder.Main);
        Assert.Equal(3, folder.Load());

        File.Delete(folder.SecondBackup);
        Assert.Equal(1, folder.Load());
    }

    [Fact]
    public void A_corrupt_save_file_never_becomes_a_backup()
    {
        var container = folder.Open();
        for (int number = 1; number <= 3; number++)
        {
            folder.Save(container, number);
            folder.Age();
        }
        Damage(folder.Main);

        container = folder.Open();
        Assert.Equal(2, container.GetIntValue("number"));
        folder.Save(container, 4);

        // The corrupt file was renamed. Without the new save, the backup is loaded again.
        Assert.Single(folder.DamagedFiles);
        File.Delete(folder.Main);
        Assert.Equal(2, folder.Load());
    }

    [Fact]
    public void Saves_with_a_lost_encryption_key_are_set_aside_and_load_again_once_the_key_is_back()
    {
        folder.Save(folder.Open(), 1);
        string keyFile = Path.Combine(folder.FolderPath, "save.key");
        byte[] lostKey = File.ReadAllBytes(keyFile);
        // A single damaged key file is replaced by its copy.
        Damage(keyFile);
        Assert.Equal(1, folder.Load());

        Damage(keyFile);
        Damage(keyFile + ".copy");
        var container = folder.Open();
        Assert.Equal(0, container.Count);
        folder.Save(container, 2);
        Assert.Equal(2, folder.Load());

        File.WriteAllBytes(keyFile, lostKey);
        File.Move(Assert.Single(folder.DamagedFiles), folder.Main, overwrite: true);
        Assert.Equal(1, folder.Load());
    }

    /// <summary>Virus scanners and backup programs lock files, some for a moment and some for longer.</summary>
    [Theory]
    [InlineData("save.dat", 100)]
    [InlineData("save.key", 100)]
    [InlineData("save.key", 3000)]
    [InlineData("save.key.copy", 3000)]
    public void A_save_or_key_file_locked_by_another_program_causes_no_data_loss(string fileName, int milliseconds)
    {
        SaveThreeTimes();
        using var lockedFile = Lock(fileName);
        using var unlockTimer = new Timer(_ => lockedFile.Dispose(), state: null, dueTime: milliseconds, period: Timeout.Infinite);

        var container = folder.Open();
        Assert.Equal(3, container.GetIntValue("number"));
        folder.Save(container, 4);
        lockedFile.Dispose();
        Assert.Equal(4, folder.Load());
        Assert.Empty(folder.DamagedFiles);
    }

    [Fact]
    public void The_newest_save_is_not_overwritten_while_it_cannot_be_opened()
    {
        SaveThreeTimes();
        using (Lock("save.dat"))
        {
            // A backup is loaded instead, and nothing is saved any more.
            var container = folder.Open();
            Assert.Equal(2, container.GetIntValue("number"));
            folder.Save(container, 9);
        }
        Assert.Equal(3, folder.Load());
    }

    /// <summary>Leaves save 3 in the main file, and the saves 2 and 1 in the backups.</summary>
    void SaveThreeTimes()
    {
        var container = folder.Open();
        for (int number = 1; number <= 3; number++)
        {
            folder.Age();
            folder.Save(container, number);
        }
    }

    FileStream Lock(string name) => new(Path.Combine(folder.FolderPath, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None);

    [Fact]
    public void Save_and_key_files_can_only_be_read_by_their_owner()
    {
        if (OperatingSystem.IsWindows()) return;
        folder.Save(folder.Open(), 1);

        foreach (string file in Directory.GetFiles(folder.FolderPath))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void A_failed_save_is_logged_and_retried()
    {
        var container = folder.Open();
        // A folder with the name of the temporary file prevents writing.
        string obstacle = folder.Main + ".tmp";
        Directory.CreateDirectory(obstacle);
        folder.Save(container, 1);
        test.Step();
        Assert.Contains(test.Entries, entry => entry.Type == LogType.Error && entry.Text.StartsWith("SAVE: Cannot write"));

        Directory.Delete(obstacle);
        Assert.Equal(1, folder.Load());
    }

    /// <summary>Randomly flips bits in the files, or truncates, extends or deletes them. The newest intact file must load.</summary>
    [Fact]
    public void After_random_corruption_the_newest_intact_save_is_loaded()
    {
        SaveThreeTimes();
        (string Path, int Number, byte[] Bytes, DateTime Time)[] files =
            [.. new[] { folder.Main, folder.SecondBackup, folder.FirstBackup }
                .Select((path, i) => (path, 3 - i, File.ReadAllBytes(path), File.GetLastWriteTimeUtc(path)))];

        var random = new Random(Seed: 1);
        for (int attempt = 0; attempt < 500; attempt++)
        {
            int expected = 0;
            foreach (var file in files)
            {
                bool isIntact = random.Next(3) == 0;
                if (isIntact) expected = Math.Max(expected, file.Number);
                byte[]? bytes = isIntact ? file.Bytes : CorruptRandomly(file.Bytes, random);
                File.Delete(file.Path);
                if (bytes == null) continue;
                File.WriteAllBytes(file.Path, bytes);
                File.SetLastWriteTimeUtc(file.Path, file.Time);
            }
            Assert.Equal(expected, folder.Load());
        }
    }

    /// <summary>Flips one bit of a file.</summary>
    static void Damage(string path)
    {
        byte[] bytes = File.ReadAllBytes(path);
        bytes[^1] ^= 1;
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>Returns null if the file should be deleted.</summary>
    static byte[]? CorruptRandomly(byte[] bytes, Random random)
    {
        byte[] corruptBytes = [.. bytes];
        switch (random.Next(4))
        {
            case 0: return null;
            case 1: return corruptBytes[..random.Next(corruptBytes.Length)];
            case 2: return [.. corruptBytes, .. new byte[random.Next(1, 100)]];
            default: corruptBytes[random.Next(corruptBytes.Length)] ^= (byte)(1 << random.Next(8)); return corruptBytes;
        }
    }
}
