namespace Vell.Arena;

/// <summary>The points are the power.</summary>
public sealed class ResponderPerformOrModifyAttackUsingVault : AttackResponder
{
    [Authored] public CVXPointVault PointVault = null!;

    /// <summary>Whose attack it is, from then on; without it that of the logic's own alien.</summary>
    [Authored] public TargetSelector? User;
    [Authored] public TargetSelector Target = null!;
    [Authored] public TorkSequenceType DamageType;
    [Authored] public bool DrainVault = true;

    protected override void AddPower(MutableAttackInstance attack)
    {
        int power = PointVault.RoundedTotal();
        if (DrainVault) PointVault.PointVault.WithdrawAll();
        if (User.IsAlive() && User.CurrentValidTorkTargets.Current is [.., var user]) tork = user;
        foreach (var target in Target.CurrentValidTorkTargets.Current) attack.AddPower(DamageType, target, tork, power);
    }
}
