namespace Vell.Game.Model;

/// <summary>What it costs to improve a boost slot, and how likely it succeeds. The curves lead from the first level to the last.</summary>
public sealed class BoostImprovementCurve
{
    /// <summary>The price of the first improvement.</summary>
    public int UnlockCost = 100;

    /// <summary>Later prices as fractions of the highest.</summary>
    public Curve ImprovementCostCurve = null!;
    public int MaxImprovementCost;
    public Curve ImprovementChanceCurve = null!;
}
