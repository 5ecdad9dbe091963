namespace Vell.Game.Collection;

/// <summary>Where the player looks at the collection and chooses from it: needs a way back from screen to screen.</summary>
public sealed class CollectionScreensInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SelectionPanel.Factory>().Single();
        Container.Bind<FillableSlotFunctionLoot.Factory>().AndInterfaces().Single();
        Container.Bind<SelectionPanel>().FromParents();
    }
}
