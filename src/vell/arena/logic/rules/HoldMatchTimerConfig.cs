using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>The player has all the time in the world.</summary>
public sealed class HoldMatchTimerConfig : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.LeftTeamFacade.MatchTimer.RequestStopTimerLens();
}
