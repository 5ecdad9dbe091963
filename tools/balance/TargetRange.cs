namespace Vell.Balance;

/// <summary>The target for a result: a range in which it should be, both ends included.</summary>
public readonly record struct TargetRange(float From, float To)
{
    public bool IsMetBy(float value) => value >= From && value <= To;
}
