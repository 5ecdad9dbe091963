namespace Vell.Arena;

/// <summary>An attack, or an addition to one, whose power is the total of a vault.</summary>
public sealed class ResponderPerformOrModifyAttackUsingVault : AttackResponder
{
    [Authored] public CVXPointVault PointVault = null!;

    /// <summary>Selects the attacker, who stays the same until another one is selected. Null for the logic's own alien.</summary>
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
