/*
 * While one lock on a folder is held, another attempt returns null, and disposing the holder lets
 * the next attempt succeed.
 */
namespace Vell.Play.Tests;

public class DataFolderLockTests
{
    [Fact]
    public void A_data_folder_can_be_used_by_only_one_game_at_a_time()
    {
        string folder = Directory.CreateTempSubdirectory("vell-claim-").FullName;
        using (DataFolderLock.TryAcquire(folder)) Assert.Null(DataFolderLock.TryAcquire(folder));
        using (var next = DataFolderLock.TryAcquire(folder)) Assert.NotNull(next);
        Directory.Delete(folder, recursive: true);
    }
}
