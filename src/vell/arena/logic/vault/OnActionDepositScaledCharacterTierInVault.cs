namespace Vell.Arena;

/// <summary>Changes the points of a vault, which is a number that the logic stores, by an amount that depends on the hero's stars.</summary>
public sealed class OnActionDepositScaledCharacterTierInVault : VaultOperationResponder
{
    [Inject] readonly CombatCharacterInstance combatCharacterInstance = null!;

    [Authored] public Curve tierToPointCurve = null!;

    public override void DispatchEvent(IVantrelWrapper? extras) =>
        Apply((decimal)tierToPointCurve.Evaluate(combatCharacterInstance.Progress.StarTier.Current));
}
