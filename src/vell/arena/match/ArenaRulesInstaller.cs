using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// Binds the rules of the arena. The scene has to bind the board and the encounter; everything that is seen or heard is optional.
/// </summary>
public sealed class ArenaRulesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CombatSystem>().ToNewComponentOnNewObject(nameof(CombatSystem)).Single();
        Container.Bind<AttackSequenceProcessor>().ToNewComponentOnNewObject(nameof(AttackSequenceProcessor)).Single();
        Container.Bind<CombatCurrencyRewardManager>().ToNewComponentOnNewObject(nameof(CombatCurrencyRewardManager)).Single();
        Container.Bind<AbilityProcessor>().Single();
        Container.Bind<CharacterTurnControllerSettings>().Single();
        Container.Bind<TorkStadiumSlotSystem>().Single();
        Container.Signals.Declare<CombatBoutCompletedSignal>();
        Container.Bind<AbilitySequenceFactory>().Single();
        Container.Bind<TorkSequenceComparer>().Single();
        Container.Bind<Meter.Factory>().Single();
        Container.Bind<TorkAnimationRig.Factory>().Single();
        Container.Bind<TorkNumberDisplay.Factory>().Single();
        Container.Bind<TorkLiveInstanceFacade.Factory>().Single();
        Container.BindFactory<GRBCombatTeamInstaller.CustomCombatTeamFactory>().ToFactory<GRBCombatTeamInstaller.CombatTeamFactory>();
    }
}
