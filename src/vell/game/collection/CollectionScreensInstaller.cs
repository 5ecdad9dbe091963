/*
 * Registers the panels, their factories and their shared services, partly under interfaces, so
 * that consumers needn't know the concrete panel.
 */
using Vell.Game.Battle;
using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Binds the screens for looking through the collection and selecting from it. The scene must bind an <see cref="IPanelNavigationController"/>.</summary>
public sealed class CollectionScreensInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BackButton.Factory>().Single().Eager();
        Container.Bind<DepthPanelServices>().Single();
        Container.Bind<SelectionPanel.Factory>().Single();
        Container.Bind<FillableSlotFunctionLoot.Factory>().AndInterfaces().Single();
        // Looked up among the parents of the object that asks, not created here, so a component
        // that injects it must sit below a panel.
        Container.Bind<SelectionPanel>().FromParents();
        Container.Bind<AbilityDescriptions>().Single();
        Container.Bind<InfoPanelAlien.Factory>().AndInterfaces().Single();
        Container.Bind<InfoPanelCharacter.Factory>().AndInterfaces().Single();
        Container.Bind<InfoPanelLoot.Factory>().AndInterfaces().Single();
        // These three bindings share one contract, so the factories are reached through the
        // interface and not by their concrete types.
        Container.Bind<IFocusPanelFactory>().To<FocusPanelAlien.Factory>().Single();
        Container.Bind<IFocusPanelFactory>().To<FocusPanelCharacter.Factory>().Single();
        Container.Bind<IFocusPanelFactory>().To<FocusPanelLoot.Factory>().Single();
    }
}
