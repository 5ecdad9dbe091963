namespace Vell.Balance;

/// <summary>The range in which a result should be, both ends included.</summary>
public readonly record struct TargetRange(float From, float To)
{
    public bool IsMetBy(float value) => value >= From && value <= To;
}
