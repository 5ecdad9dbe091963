namespace Vell.Arena;

public sealed class OnActionDepositScaledCharacterTierInVault : VaultOperationResponder
{
    [Inject] readonly CombatCharacterInstance combatCharacterInstance = null!;

    [Authored] public Curve tierToPointCurve = null!;

    public override void DispatchEvent(IVantrelWrapper? provider) =>
        Apply((decimal)tierToPointCurve.Evaluate(combatCharacterInstance.Progress.StarTier.Current));
}
