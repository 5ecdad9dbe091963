namespace Vell.Game.BattleUi;

/// <summary>What pops up over a fight that somebody watches.</summary>
public sealed class BattleNumbersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DamageNumbersCanvas>().ToComponentOfTemplate(DamageNumbersCanvas.Template).Single();
        Container.Bind<ClashUIHealthNumberManager.Factory>().Single();
    }
}
