/*
 * Requests a lens from the turn manager that skips the cinematic ending a bout.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

public sealed class SkipBoutEndCinematicConfig : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.CombatTurnManager.RequestSkipBoutEndCinematic();
}
