using Vell.Arena;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Binds the services that each team has for itself.</summary>
public sealed class VellCombatTeamInstaller : InstallerComponent
{
    public const string CombatTeamTemplateLocation = "Prefabs/CombatSystem/VellCombatTeam";

    [Authored] internal VellCombatTeam CombatTeam = null!;
    [Authored] internal VellTeamFacade teamFacade = null!;

    public VellTeamFacade TeamFacade => teamFacade;

    public override void InstallBindings()
    {
        Container.Bind<IVellCombatTeam>().ToInstance(CombatTeam);
        Container.Bind<IVellCharacterControllerTargeter>().To<VellCharacterControllerTargeter>().ToNewComponentOn(Object).Single();
        Container.Bind<CombatAbilityPowerMessenger>().Single();
        // The classes with which the arena, the older kind of match, describes the members of a team.
        Container.Bind<CombatEquipment.Factory>().Single();
        Container.Bind<CombatTorkInstance.Factory>().Single();
        Container.Bind<CombatCharacterInstance.Factory>().Single();
    }

    [Template(CombatTeamTemplateLocation)]
    static void Template(TemplateNode team) => team.Add<VellCombatTeamInstaller>(installer =>
    {
        installer.CombatTeam = team.Add<VellCombatTeam>();
        installer.teamFacade = team.Add<VellTeamFacade>();
    });

    /// <summary>Creates a team below a parent. Other classes inject this factory, which is bound to <see cref="CombatTeamFactory"/>.</summary>
    public sealed class CustomCombatTeamFactory : Factory<Transform, EncounterTeam, TeamType, Direction, VellTeamFacade>;

    public sealed class CombatTeamFactory(Container container) : IFactory<Transform, EncounterTeam, TeamType, Direction, VellTeamFacade>
    {
        public VellTeamFacade Create(Transform parentTransform, EncounterTeam encounterTeam, TeamType teamType, Direction direction) =>
            container.Instantiator.CopyWithContext<VellCombatTeamInstaller>(
                World.Current.Resources.Load<SceneObject>(CombatTeamTemplateLocation), parentTransform, team =>
                {
                    team.Bind<EncounterTeam>().ToInstance(encounterTeam);
                    team.Bind<TeamType>().ToInstance(teamType);
                    team.Bind<Direction>().ToInstance(direction);
                }).TeamFacade;
    }
}
