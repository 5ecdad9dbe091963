namespace Vell.Balance;

/// <summary>What a figure should be, both ends included.</summary>
public readonly record struct Aim(float From, float To)
{
    public bool IsMetBy(float figure) => figure >= From && figure <= To;
}
