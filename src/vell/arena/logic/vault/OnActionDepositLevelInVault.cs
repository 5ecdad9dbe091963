namespace Vell.Arena;

public sealed class OnActionDepositLevelInVault : VaultOperationResponder
{
    [Inject] readonly CombatCharacterInstance combatCharacterInstance = null!;

    [Authored] public double scale = 1;

    public override void DispatchEvent(IVantrelWrapper? provider) => Apply((decimal)(scale * combatCharacterInstance.Progress.Level.Current));
}
