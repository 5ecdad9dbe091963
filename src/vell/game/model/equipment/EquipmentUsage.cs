namespace Vell.Game.Model;

/// <summary>When an ability may be used in the arena: either instead of matching tiles, or together with an attack.</summary>
public sealed class EquipmentUsage
{
    /// <summary>Whether the ability is used instead of matching tiles. The turn and the type of attack then have no effect.</summary>
    public bool ReplacesMatchPhase;

    /// <summary>Whose attack the ability goes with.</summary>
    public UsageTurn usageTurn;

    /// <summary>The type of attack that the ability goes with.</summary>
    public TorkSequenceType torkSequenceType;

    // Further costs, which the arena doesn't charge at present.
    public int meterRequired;
    public EquipmentSecondaryCostType secondaryCostType;
    public float burstDrainPercent;
    public int staminaLost;
    public int stabilityLost;
}

public enum UsageTurn
{
    Any,
    Self,
    Opponent,
}

public enum EquipmentSecondaryCostType
{
    None,
    Burst,
    Stamina,
    Stability,
}
