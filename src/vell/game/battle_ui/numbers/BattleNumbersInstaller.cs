namespace Vell.Game.BattleUi;

/// <summary>Binds the popups over a battlefield. Simulated battles have none.</summary>
public sealed class BattleNumbersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DamageNumbersCanvas>().ToComponentOfTemplate(DamageNumbersCanvas.Template).Single();
        Container.Bind<ClashUIHealthNumberManager.Factory>().Single();
    }
}
