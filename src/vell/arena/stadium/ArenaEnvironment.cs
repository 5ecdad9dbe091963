/*
 * Registers the encounter's environment once at initialization, then places both teams' current
 * models each frame at the locations that the current combat environment defines. Nothing is
 * remembered between frames, so a new alien or a new environment is picked up in the next frame.
 */
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Shows the environment of the encounter, and keeps the aliens in their positions there while they aren't in a shot.</summary>
public sealed class ArenaEnvironment : VantrelInitializableBehaviour
{
    [Inject] readonly EnvironmentManager environmentManager = null!;
    [Inject] readonly IEncounterInstance encounter = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override void Initialized()
    {
        if (encounter.EncounterEnvironment is { } environment) environmentManager.AddEnvironment(environment, priority: 0);
    }

    protected override void Frame()
    {
        if (environmentManager.CurrentCombatEnvironmentFacade.Current?.Get<MatchEnvironment>() is not { } environment) return;
        PlaceModel(combatSystem.LeftTeamFacade, environment.CharacterLocationLeft, degrees: 0);
        PlaceModel(combatSystem.RightTeamFacade, environment.CharacterLocationRight, degrees: 180);
    }

    static void PlaceModel(TeamFacade team, EnvironmentCharacterLocationData location, float degrees)
    {
        // A model with a parent is left where it is, so whatever it has been attached to decides
        // its position. The method also ends here while the team has no current alien or no live
        // instance.
        if (team.CombatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current?.TorkAnimationRig.Transform is not { Parent: null } model) return;
        (model.Position, model.LocalEulerAngles) = (location.Position, new(0, degrees, 0));
    }
}
