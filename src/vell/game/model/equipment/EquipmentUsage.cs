namespace Vell.Game.Model;

public sealed class EquipmentUsage
{
    public bool ReplacesMatchPhase;
    public UsageTurn usageTurn;
    public TorkSequenceType torkSequenceType;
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
