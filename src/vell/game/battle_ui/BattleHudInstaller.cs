namespace Vell.Game.BattleUi;

/// <summary>The battle's controls and the choice of aliens, as the battle scene binds them.</summary>
public sealed class BattleHudInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        Container.BindPool<AlienSelectionPanel.Pool>().ToComponentOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<AlienSelectionPanelButton.Pool>().ToPartOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<EnemyAbilityQueueVisualization.Pool>().ToPartOfTemplate(BattleHUD.Template);
    }
}
