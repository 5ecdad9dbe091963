namespace Vell.Balance;

/// <summary>Between which two figures another should lie.</summary>
public readonly record struct Aim(float From, float To)
{
    public bool IsMetBy(float figure) => figure >= From && figure <= To;
}
