namespace Vell.Game.Battle;

/// <summary>A formula over an alien's stats: a base value plus a weighted sum of some of them.</summary>
public sealed class VellStatFormula
{
    [Authored] internal int _baseValue;

    /// <summary>The weighted stats, added up in this order.</summary>
    [Authored] internal List<StatWeight> _formula = [];

    public float GetFloat(AlienStats stats)
    {
        float sum = _baseValue;
        foreach (var weight in _formula) sum += weight.Value * stats.GetStat(weight.Stat).TotalStatValue;
        return sum;
    }

    /// <summary>Returns the result without its fraction.</summary>
    public int GetInt(AlienStats stats) => (int)GetFloat(stats);
}

public struct StatWeight
{
    public AlienStatType Stat;
    public float Value;
}
