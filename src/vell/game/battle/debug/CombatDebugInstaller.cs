namespace Vell.Game.Battle;

/// <summary>Binds the debug panel of the battle: the one in the scene, or a new one if there is none. Release builds have no debug panel.</summary>
/// <param name="template">The path of the panel's template.</param>
public sealed class CombatDebugInstaller(IReleaseBuildService build, string template) : Installer
{
    public override void InstallBindings()
    {
        if (build.IsReleaseBuild) return;
        if (World.Current.Scenes.Find<VellCombatDebug>() is { } panel) Container.Bind<VellCombatDebug>().ToInstance(panel).Eager();
        else Container.Bind<VellCombatDebug>().ToComponentOfTemplate(template).Single().Eager();
    }
}
