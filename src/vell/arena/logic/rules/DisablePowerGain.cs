/*
 * Requests a lens from each character of both teams and returns them joined as one. ToList makes
 * the requests before they are joined.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Prevents matches from charging abilities, on both sides.</summary>
public sealed class DisablePowerGain : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.BothTeams().SelectMany(static team => team.GetAllCombatCharacters())
        .Select(static hero => hero.combatAbilityPowerMessenger.RequestDisablePowerLens()).ToList().JoinLenses();
}
