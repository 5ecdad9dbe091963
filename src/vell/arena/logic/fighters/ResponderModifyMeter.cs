namespace Vell.Arena;

/// <summary>Hurts or heals the targets by the points of a vault. It counts as done by the team's own alien.</summary>
public sealed class ResponderModifyMeter : Component, IActionResponder
{
    public enum MeterModificationType
    {
        Negative,
        Positive,
    }

    [Inject] readonly ICombatTeam combatTeam = null!;

    [Authored] public CVXPointVault PointVault = null!;
    [Authored] public TargetSelector target = null!;
    [Authored] public CombatTorkMeterType CombatTorkMeterType;
    [Authored] public MeterModificationType modificationType;

    /// <summary>Whether to empty the vault. Otherwise the same points are used again the next time.</summary>
    [Authored] public bool withdrawAllFromPointVault = true;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var vault = PointVault.PointVault;
        decimal amount = withdrawAllFromPointVault ? vault.WithdrawAll().Sum(static quantity => quantity.Amount) : vault.TotalCount.Current;
        var effect = modificationType == MeterModificationType.Positive ? HealthEffectType.Heal : HealthEffectType.Damage;
        foreach (var tork in target.CurrentValidTorkTargets.Current)
            combatTeam.CurrentCombatTorkInstance.Current!.ModifyMeterWithDistortion(
                tork, CombatTorkMeterType, (float)amount, effect, showNumbers: true);
    }
}
