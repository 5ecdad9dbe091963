/*
 * Registers the tutorial's services, each as a single shared instance, with the phase generator
 * taken from a template and bound only if the installer is constructed with hasPhases set.
 */
namespace Vell.Game.Tutorial;

/// <summary>Binds the tutorial. Without phases, it is complete at once.</summary>
public sealed class VellTutorialInstaller(bool hasPhases = false) : Installer
{
    const string PhasesTemplate = "Templates/Tutorial/Phases";

    public override void InstallBindings()
    {
        if (hasPhases) Container.Bind<ITutorialPhaseGenerator>().ToComponentOfTemplate(PhasesTemplate).Single();
        Container.Bind<TutorialRequirementFactory>().Single();
        Container.Bind<MapNodeSkipper>().Single();
        Container.Bind<TutorialTracker>().ToNewComponentOnNewObject().Single().Eager();
    }
}
