namespace Vell.Game.Battle;

/// <summary>
/// Binds what every battle needs, in the battle scene as well as in simulated battles. The scene must contain a copy of the battle line template.
/// The caller binds the board, the encounter, the intro and the sounds; cameras and everything on the screen are optional.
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
