namespace Vell.Game.Battle;

/// <summary>The developers' panel of the battle: the one in the scene, or else a new one. Builds for players have none.</summary>
public sealed class CombatDebugInstaller(IReleaseBuildService build) : Installer
{
    public override void InstallBindings()
    {
        if (build.IsReleaseBuild) return;
        if (World.Current.Scenes.Find<VellCombatDebug>() is { } panel) Container.Bind<VellCombatDebug>().ToInstance(panel).Eager();
        else Container.Bind<VellCombatDebug>().ToComponentOfTemplate(VellCombatDebug.Template).Single().Eager();
    }
}
