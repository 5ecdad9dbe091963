namespace Vell.Game.Battle;

/// <summary>The developers' panel of the battle: the one in the scene, or else a new one. Builds for players have none.</summary>
/// <param name="template">Of the panel.</param>
public sealed class CombatDebugInstaller(IReleaseBuildService build, string template) : Installer
{
    public override void InstallBindings()
    {
        if (build.IsReleaseBuild) return;
        if (World.Current.Scenes.Find<VellCombatDebug>() is { } panel) Container.Bind<VellCombatDebug>().ToInstance(panel).Eager();
        else Container.Bind<VellCombatDebug>().ToComponentOfTemplate(template).Single().Eager();
    }
}
