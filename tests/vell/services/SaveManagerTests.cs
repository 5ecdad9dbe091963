/*
 * Checks that saved preferences survive a restart of the game and that an ended game leaves its
 * save folder alone. A restart is a second container with its own save manager in the same test
 * world, so both managers use the same storage.
 */
using Vell.Framework.Data;
using Vell.Game.Services;

namespace Vell.Tests.Services;

public sealed class SaveManagerTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(SaveProfileOption.UseExistingSave, 7)]
    [InlineData(SaveProfileOption.StartFromBeginning, 0)]
    public void Saved_data_is_read_at_the_next_start_unless_a_fresh_start_is_requested(SaveProfileOption option, int expected)
    {
        var firstManager = StartGame(SaveProfileOption.UseExistingSave);
        var preferences = firstManager.ReadPreferenceDataContainer();
        preferences.SetValue("number", 7);
        firstManager.SavePreferenceDataContainer(preferences);

        var secondManager = StartGame(option);
        // In a fresh start the number is missing, and a missing number is read as 0.
        Assert.Equal(expected, secondManager.ReadPreferenceDataContainer().GetIntValue("number"));
        // The number was saved with the preferences, so it must not turn up in the inventory,
        // whichever option is used.
        Assert.Equal(0, secondManager.ReadInventoryDataContainer().GetIntValue("number"));
    }

    [Fact]
    public void A_game_that_has_ended_writes_no_more_files()
    {
        var folder = Directory.CreateTempSubdirectory("vell-");
        // Many times, because a late write is a matter of chance. It would make the deletion of the folder fail.
        for (int i = 0; i < 20; i++)
        {
            using (var endedGame = new TestWorld())
            {
                // The folder must be set before the manager is resolved and saves, or the files
                // would go elsewhere.
                endedGame.World.Device = new(folder.FullName);
                endedGame.Scene.Container.Install<SaveManagerInstaller>();
                endedGame.Scene.Container.Resolve<VellSaveManager>().SavePreferenceDataContainer(new MutableDataContainer());
            }
            // The world has been disposed at the end of the block above, so nothing may write here
            // any more.
            folder.Delete(recursive: true);
        }
    }

    VellSaveManager StartGame(SaveProfileOption option)
    {
        var container = test.World.Scenes.CreateEmpty("Run").Container;
        container.Bind<ISaveProfileOptionProvider>().ToInstance(new LaunchOptions(option));
        container.Install<SaveManagerInstaller>();
        return container.Resolve<VellSaveManager>();
    }

    sealed record LaunchOptions(SaveProfileOption SaveProfileOption) : ISaveProfileOptionProvider;
}
