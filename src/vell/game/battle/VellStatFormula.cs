namespace Vell.Game.Battle;

/// <summary>A number that depends on an alien's stats: a base and a share of some of them.</summary>
public sealed class VellStatFormula
{
    [Authored] internal int _baseValue;

    /// <summary>Added up in this order.</summary>
    [Authored] internal List<StatWeight> _formula = [];

    public float GetFloat(AlienStats stats)
    {
        float sum = _baseValue;
        foreach (var weight in _formula) sum += weight.Value * stats.GetStat(weight.Stat).TotalStatValue;
        return sum;
    }

    /// <summary>Without its fraction.</summary>
    public int GetInt(AlienStats stats) => (int)GetFloat(stats);
}

public struct StatWeight
{
    public AlienStatType Stat;
    public float Value;
}
