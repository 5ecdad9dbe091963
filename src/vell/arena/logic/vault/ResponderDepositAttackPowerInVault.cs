namespace Vell.Arena;

/// <summary>Deposits the power of the attack that it responds to.</summary>
public sealed class ResponderDepositAttackPowerInVault : VaultResponder
{
    /// <summary>Null to count the whole attack.</summary>
    [Authored] public AttackFilter? Filter;

    /// <summary>Whether the attack loses the power that the vault gains.</summary>
    [Authored] public bool DrainFromAttack;

    public override void DispatchEvent(IVantrelWrapper? extras)
    {
        if (extras == null || !extras.TryResolve<MutableAttackInstance>(out var attack, optional: true)) return;
        int sum = 0;
        foreach (var (part, power) in (Filter.IsAlive() ? Filter.Filter(attack) : attack.Attacks).ToArray())
        {
            sum += power;
            if (DrainFromAttack) attack.RemovePower(part.SequenceType, part.Target, part.Attacker, power);
        }
        Apply(PointVaultOperationType.Addition, sum);
    }
}
