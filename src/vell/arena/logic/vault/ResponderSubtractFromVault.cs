namespace Vell.Arena;

/// <summary>Takes points from a vault, which is a number that the logic stores.</summary>
public sealed class ResponderSubtractFromVault : VaultResponder
{
    [Authored] public int ToSubtract = 1;

    public override void DispatchEvent(IVantrelWrapper? extras) => PointVault.PointVault.TryWithdraw(ToSubtract);
}
