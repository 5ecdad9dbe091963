using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Matches charge no abilities, on either side.</summary>
public sealed class DisablePowerGain : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    protected override Lens Request() => combatSystem.BothTeams().SelectMany(static team => team.GetAllCombatCharacters())
        .Select(static leader => leader.combatAbilityPowerMessenger.RequestDisablePowerLens()).ToList().JoinLenses();
}
