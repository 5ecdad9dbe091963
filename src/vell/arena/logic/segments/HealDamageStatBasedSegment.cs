namespace Vell.Arena;

/// <summary>Reads a meter of the team's current alien, without changing it. Not used by the game.</summary>
public sealed class HealDamageStatBasedSegment(CombatTorkMeterType healthType, int matchAmount, QueueSegmentInfo info, TeamFacade teamFacade)
    : InstantSegment(info)
{
    public CombatTorkMeterType HealthType { get; } = healthType;

    /// <summary>The meter's value when the segment ran.</summary>
    public float? Value { get; private set; }

    public override string SegmentName => $"Heal Damage based off of match amount: {matchAmount}";

    protected override void Run() => Value = HealthType is CombatTorkMeterType.Burst or CombatTorkMeterType.Stamina or CombatTorkMeterType.Stability
        ? teamFacade.CombatTeam.CurrentCombatTorkInstance.Current?.GetMeter(HealthType).CurrentValue.Current : null;
}
