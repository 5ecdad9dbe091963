/*
 * Adds the encounter's environment during initialization and afterwards moves the two current
 * models to their standing places, frame by frame. Everything is looked up anew each time, so a
 * missing environment or alien only means that there is nothing to place in that frame.
 */
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>Shows where the encounter takes place. The aliens stand there while no shot has them elsewhere.</summary>
public sealed class ArenaPlace : VantrelInitializableBehaviour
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
        if (environmentManager.CurrentCombatEnvironmentFacade.Current?.Get<MatchEnvironment>() is not { } place) return;
        PlaceModel(combatSystem.LeftTeamFacade, place.CharacterLocationLeft, turn: 0);
        // Half a turn more than the left model, which gives the two opposite headings.
        PlaceModel(combatSystem.RightTeamFacade, place.CharacterLocationRight, turn: 180);
    }

    static void PlaceModel(TeamFacade team, EnvironmentCharacterLocationData location, float turn)
    {
        // Only a model without a parent passes. Its local angles are then its world angles, which
        // suits the world position that is set with them.
        if (team.CombatTeam.CurrentCombatTorkInstance.Current?.LiveInstance.Current?.TorkAnimationRig.Transform is not { Parent: null } model) return;
        (model.Position, model.LocalEulerAngles) = (location.Position, new(0, turn, 0));
    }
}
