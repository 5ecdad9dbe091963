namespace Vell.Arena;

/// <summary>Charges the targets' purple techniques, which aren't charged by tiles. Not used by the game.</summary>
public sealed class ResponderChargeTechnique : Component, IActionResponder
{
    [Authored] public TargetSelector torkToCharge = null!;
    [Authored] public CVXPointVault pointVault = null!;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        foreach (var tork in torkToCharge.CurrentValidTorkTargets.Current) tork.PowerAbilities(TileColor.purple, pointVault.RoundedTotal());
    }
}
