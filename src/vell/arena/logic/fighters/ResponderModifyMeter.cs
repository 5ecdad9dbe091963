namespace Vell.Arena;

/// <summary>Hurts or heals the targets by the points of a vault, as a deed of the team's own alien.</summary>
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

    /// <summary>Otherwise the next time does the same again.</summary>
    [Authored] public bool withdrawAllFromPointVault = true;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        var vault = PointVault.PointVault;
        decimal amount = withdrawAllFromPointVault ? vault.WithdrawAll().Sum(static withdrawn => withdrawn.Amount) : vault.TotalCount.Current;
        var effect = modificationType == MeterModificationType.Positive ? HealthEffectType.Heal : HealthEffectType.Damage;
        foreach (var tork in target.CurrentValidTorkTargets.Current)
            combatTeam.CurrentCombatTorkInstance.Current!.ModifyMeterWithDistortion(
                tork, CombatTorkMeterType, (float)amount, effect, showNumbers: true);
    }
}
