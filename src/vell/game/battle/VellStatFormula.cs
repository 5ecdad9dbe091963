namespace Vell.Game.Battle;

/// <summary>A number that depends on an alien's stats: a base and a share of some of them.</summary>
public sealed class VellStatFormula
{
    [Authored] internal int _baseValue;

    /// <summary>Added up in this order.</summary>
    [Authored] internal List<StatWeight> _formula = [];
}

public struct StatWeight
{
    public AlienStatType Stat;
    public float Value;
}
