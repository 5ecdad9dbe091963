namespace Vell.Game.BattleUi;

/// <summary>Binds the popups over a fight, which simulated fights don't have.</summary>
public sealed class BattleNumbersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DamageNumbersCanvas>().ToComponentOfTemplate(DamageNumbersCanvas.Template).Single();
        Container.Bind<ClashUIHealthNumberManager.Factory>().Single();
    }
}
