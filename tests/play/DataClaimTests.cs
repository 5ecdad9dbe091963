/*
 * A second claim on a claimed folder gives null, and disposing the first makes the folder
 * available again.
 */
namespace Vell.Play.Tests;

public class DataClaimTests
{
    [Fact]
    public void A_folder_has_one_game_at_a_time()
    {
        string folder = Directory.CreateTempSubdirectory("vell-claim-").FullName;
        using (DataClaim.TryMake(folder)) Assert.Null(DataClaim.TryMake(folder));
        using (var next = DataClaim.TryMake(folder)) Assert.NotNull(next);
        Directory.Delete(folder, recursive: true);
    }
}
