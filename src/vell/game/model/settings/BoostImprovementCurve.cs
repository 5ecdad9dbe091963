namespace Vell.Game.Model;

/// <summary>The costs of improving a boost slot and the chances of success. The curves run from the first level to the last.</summary>
public sealed class BoostImprovementCurve
{
    /// <summary>The price of the first improvement.</summary>
    public int UnlockCost = 100;

    /// <summary>The prices of later improvements, as fractions of the highest one.</summary>
    public Curve ImprovementCostCurve = null!;
    public int MaxImprovementCost;
    public Curve ImprovementChanceCurve = null!;
}
