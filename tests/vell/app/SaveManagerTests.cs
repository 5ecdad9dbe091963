/*
 * Starts the save manager twice in one TestWorld, each time in a new scene container from Start,
 * and compares what the second run reads with what the first one saved.
 */
using Vell.App;

namespace Vell.Tests.App;

public sealed class SaveManagerTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(SaveProfileOption.UseExistingSave, 7)]
    [InlineData(SaveProfileOption.StartFromBeginning, 0)]
    public void What_was_saved_is_there_in_the_next_run_unless_a_fresh_one_is_asked_for(SaveProfileOption option, int expected)
    {
        var first = Start(SaveProfileOption.UseExistingSave);
        var slot = first.ReadPreferenceDataContainer();
        slot.SetValue("number", 7);
        first.SavePreferenceDataContainer(slot);

        var second = Start(option);
        Assert.Equal(expected, second.ReadPreferenceDataContainer().GetIntValue("number"));
        // The inventory is a container apart from the preferences: the 7 saved there must not turn
        // up here under the same key, whichever option was chosen, so the default of 0 is read.
        Assert.Equal(0, second.ReadInventoryDataContainer().GetIntValue("number"));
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
