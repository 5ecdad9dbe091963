namespace Vell.Game.BattleUi;

/// <summary>Binds the alien selection and the enemy's row of abilities, for scenes with the battle's controls.</summary>
public sealed class BattleHudInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindPool<AlienSelectionPanel.Pool>().ToComponentOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<AlienSelectionPanelButton.Pool>().ToPartOfTemplate(AlienSelectionPanel.Template);
        Container.BindPool<EnemyAbilityQueueVisualization.Pool>().ToPartOfTemplate(BattleHUD.Template);
    }
}
