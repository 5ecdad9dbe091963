using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>Binds what follows a battle, for scenes in which one ends.</summary>
public sealed class BattleEndInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BattleEndManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<BattleResultPanel.Factory>().Single();
        Container.Bind<RewardVideoModalDefeat.Factory>().Single();
        Container.Bind<DefeatRewardVideo>().Single();
        Container.BindFactory<CombatShowRewardSequence.Factory>().ToNewComponentOnNewObject();
    }
}
