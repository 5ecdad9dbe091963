namespace Vell.Legacy.Arena;

/// <summary>One of the hits that a shot shows.</summary>
/// <param name="Weight">Its share of what the shot does.</param>
public readonly record struct DiscreteWeightedHit(int HitIndex, int HitCount, float Weight);
