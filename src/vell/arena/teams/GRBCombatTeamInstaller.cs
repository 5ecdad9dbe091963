/*
 * Creates a team object and fills its container with the services of that team. CombatTeamFactory
 * copies the template below a parent and binds the encounter team, the team type and the
 * direction, which the installer and the team's components inject. InstallBindings adds the rest,
 * and the factory returns the TeamFacade of the copy. The team type decides who takes the turns:
 * AITurnController for TeamType.AI, CharacterTurnController for other types.
 */
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Binds the services of a team in the arena. Each team has its own.</summary>
public sealed class GRBCombatTeamInstaller : InstallerComponent
{
    public const string CombatTeamTemplateLocation = "Prefabs/CombatSystem/CombatTeam";

    [Inject] readonly TeamType teamType;
    [Authored] internal CombatTeam CombatTeam = null!;
    [Authored] internal TeamFacade teamFacade = null!;

    public TeamFacade TeamFacade => teamFacade;

    public override void InstallBindings()
    {
        // Binds the component that the template has already put on the object. Binding the type
        // instead would create a second team.
        Container.Bind<ICombatTeam>().ToInstance(CombatTeam);
        // Has to be separate for each team, because ConfigureTargets stores in it which team is
        // friendly and which is the target.
        Container.Bind<ICharacterControllerTargeter>().To<CharacterControllerTargeter>().Single();
        Container.Bind<CombatAbilityPowerMessenger>().Single();
        Container.Bind<MatchTimer>().AndInterfaces().ToNewComponentOn(Object).Single();
        Container.Bind<EncounterScore>().Single();
        Container.Bind<AttackRhythmSystem>().AndInterfaces().Single();
        Container.Bind<DefenceSystem>().AndInterfaces().ToNewComponentOn(Object).Single();
        Container.Bind<CVXMatchProcessor>().Single();
        // One queue serves requests for both the class and the interface.
        Container.Bind<QueueSystem, IQueueSystem>().ToInstance(new(autoPlay: false)).Id("team");
        BindFighters();
        BindTurns();
    }

    void BindTurns()
    {
        Container.Bind<ResponderRunTechnique.Factory>().Single();
        if (teamType == TeamType.AI)
        {
            Container.Bind<ICombatTurnController>().To<AITurnController>().ToNewComponentOn(Object).Single().Eager();
            // Leaves before the VellGridOutputHandler is bound, so a team run by the AI has none.
            return;
        }
        Container.Bind<ICombatTurnController>().To<CharacterTurnController>().ToNewComponentOn(Object).Single().Eager();
        Container.Bind<VellGridOutputHandler>().ToNewComponentOn(Object).Single().Eager();
    }

    void BindFighters()
    {
        Container.Bind<CombatTorkInstance.Factory>().Single();
        Container.Bind<CombatCharacterInstance.Factory>().Single();
        Container.Bind<BoardAbilityInstance.Factory>().Single();
        Container.Bind<CombatEquipment.Factory>().Single();
        Container.Bind<CombatEquipmentInstance.CombatWeaponInstanceFactory>().Single();
        Container.BindFactory<AIBrains.Factory>();
    }

    [Template(CombatTeamTemplateLocation)]
    static void Template(TemplateNode team) => team.Add<GRBCombatTeamInstaller>(installer =>
    {
        // InstallBindings and the TeamFacade property read these two fields, so the template must
        // fill them before a team is copied from it.
        installer.CombatTeam = team.Add<CombatTeam>();
        installer.teamFacade = team.Add<TeamFacade>();
        team.Add<BaseAttackLogic>();
    });

    /// <summary>Creates a team below a parent. Other classes inject this factory, which is bound to <see cref="CombatTeamFactory"/>.</summary>
    public sealed class CustomCombatTeamFactory : Factory<Transform, EncounterTeam, TeamType, Direction, TeamFacade>;

    public sealed class CombatTeamFactory(Container container) : IFactory<Transform, EncounterTeam, TeamType, Direction, TeamFacade>
    {
        public TeamFacade Create(Transform parentTransform, EncounterTeam encounterTeam, TeamType teamType, Direction direction) =>
            container.Instantiator.CopyWithContext<GRBCombatTeamInstaller>(
                World.Current.Resources.Load<SceneObject>(CombatTeamTemplateLocation), parentTransform, teamContainer =>
                {
                    // These values go into the new team's own container, so two teams can hold
                    // different ones. InstallBindings already needs the team type in BindTurns, so
                    // it can't be bound after the copy is made.
                    teamContainer.Bind<EncounterTeam>().ToInstance(encounterTeam);
                    teamContainer.Bind<TeamType>().ToInstance(teamType);
                    teamContainer.Bind<Direction>().ToInstance(direction);
                }).TeamFacade;
    }
}
