namespace Vell.Arena;

public sealed class ResponderSubtractFromVault : VaultResponder
{
    [Authored] public int ToSubtract = 1;

    public override void DispatchEvent(IVantrelWrapper? provider) => PointVault.PointVault.TryWithdraw(ToSubtract);
}
