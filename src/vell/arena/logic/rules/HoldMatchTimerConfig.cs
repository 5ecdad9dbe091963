/*
 * Requests the stop from the left team's match timer only and returns that lens.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Stops the player's clock.</summary>
public sealed class HoldMatchTimerConfig : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.LeftTeamFacade.MatchTimer.RequestStopTimerLens();
}
