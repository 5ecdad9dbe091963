namespace Vell.Game.Battle;

/// <summary>
/// The duel itself, as the battle scene and simulated battles share it; the scene holds a copy of the battle line. The board, the encounter,
/// the intro and the sounds are theirs to bind; so are cameras and everything on the screen, without which the duel runs as well.
/// </summary>
public sealed class BattleRulesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VellBackgroundContainer>().FromScene().Single();
        Container.Bind<SceneryDusk>().FromScene().Single();
        Container.Bind<VellCharacterContainer>().FromScene().Single();
        Container.Bind<VellCharacterBattleManager>().FromScene().Single();
        Container.Bind<VellAbilityManager>().FromScene().Single();
        Container.Bind<BuffManager>().FromScene().Single();
        Container.Bind<Battlefield>().FromScene().Single();
        Container.Bind<EffectZoneManager>().FromScene().Single();
        Container.Bind<VellCombatSystem>().ToNewComponentOnNewObject(nameof(VellCombatSystem)).Single().Eager();
        Container.Bind<UpperHand>().ToNewComponentOnNewObject(nameof(UpperHand)).Single().Eager();

        Container.Bind<FighterPlacement>().Single();
        Container.Bind<EffectPool>().Single();
        Container.Bind<HeroBoosts>().Single();
        Container.Bind<Meter.Factory>().Single();
        Container.Bind<VellAbility.Factory>().Single();
        Container.Bind<AbilityDescriptions>().Single();
        Container.Bind<VellBuff.Factory>().Single();
        Container.Bind<VellProjectile.Factory>().Single();
        Container.Bind<VellAreaEffect.Factory>().Single();
        Container.Bind<VellCharacterBattleController.Factory>().Single();
        Container.Bind<VellNumberDisplay.Factory>().Single();
        Container.BindFactory<VellCombatTeamInstaller.CustomCombatTeamFactory>().ToFactory<VellCombatTeamInstaller.CombatTeamFactory>();
    }
}
