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
        var first = Start(SaveProfileOption.UseExistingSave);
        var slot = first.ReadPreferenceDataContainer();
        slot.SetValue("number", 7);
        first.SavePreferenceDataContainer(slot);

        var second = Start(option);
        Assert.Equal(expected, second.ReadPreferenceDataContainer().GetIntValue("number"));
        Assert.Equal(0, second.ReadInventoryDataContainer().GetIntValue("number"));
    }

    [Fact]
    public void A_game_that_has_ended_writes_no_more_files()
    {
        var folder = Directory.CreateTempSubdirectory("vell-");
        for (int i = 0; i < 20; i++)
        {
            using (var endedGame = new TestWorld())
            {
                endedGame.World.Device = new(folder.FullName);
                endedGame.Scene.Container.Install<SaveManagerInstaller>();
                endedGame.Scene.Container.Resolve<VellSaveManager>().SavePreferenceDataContainer(new MutableDataContainer());
            }
            folder.Delete(recursive: true);
        }
    }

    VellSaveManager Start(SaveProfileOption option)
    {
        var container = test.World.Scenes.CreateEmpty("Run").Container;
        container.Bind<ISaveProfileOptionProvider>().ToInstance(new Launch(option));
        container.Install<SaveManagerInstaller>();
        return container.Resolve<VellSaveManager>();
    }

    sealed record Launch(SaveProfileOption SaveProfileOption) : ISaveProfileOptionProvider;
}
