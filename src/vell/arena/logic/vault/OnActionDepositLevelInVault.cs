namespace Vell.Arena;

/// <summary>Changes the points of a vault, which is a number that the logic stores, by an amount that depends on the hero's level.</summary>
public sealed class OnActionDepositLevelInVault : VaultOperationResponder
{
    [Inject] readonly CombatCharacterInstance combatCharacterInstance = null!;

    [Authored] public double scale = 1;

    public override void DispatchEvent(IVantrelWrapper? extras) => Apply((decimal)(scale * combatCharacterInstance.Progress.Level.Current));
}
