/*
 * Asks the turn manager, for as long as its lens is held, to skip the cinematic at a bout's end.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Legacy.Arena;

public sealed class SkipBoutEndCinematicConfig : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.CombatTurnManager.RequestSkipBoutEndCinematic();
}
