namespace Vell.Game.Battle;

/// <summary>
/// The duel itself, as the battle scene and simulated battles share it. The board, the encounter, the intro and the sounds are theirs to
/// bind; so are cameras and everything on the screen, without which the duel runs as well.
/// </summary>
public sealed class BattleRulesInstaller : Installer
{
    public override void InstallBindings()
    {
        Component<VellCharacterContainer>();
        Component<VellCharacterBattleManager>();
        Component<VellAbilityManager>();
        Component<BuffManager>();
        Component<Battlefield>();
        Component<VellCombatSystem>().Eager();
        Component<UpperHand>().Eager();

        Container.Bind<FighterPlacement>().Single();
        Container.Bind<HeroBoosts>().Single();
        Container.Bind<Meter.Factory>().Single();
        Container.Bind<VellAbility.Factory>().Single();
        Container.Bind<VellBuff.Factory>().Single();
        Container.Bind<VellCharacterBattleController.Factory>().Single();
        Container.Bind<VellNumberDisplay.Factory>().Single();
        Container.BindFactory<VellCombatTeamInstaller.CustomCombatTeamFactory>().ToFactory<VellCombatTeamInstaller.CombatTeamFactory>();
    }

    Binding<T> Component<T>() where T : Component => Container.Bind<T>().ToNewComponentOnNewObject(typeof(T).Name).Single();
}
