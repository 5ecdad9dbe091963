namespace Vell.Game.Model;

/// <summary>A hero and an alien that are given together.</summary>
public interface ISetBase
{
    /// <summary>The large art of the set.</summary>
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>Returns both rewards at the same star tier and level.</summary>
    IFixedRewards GetRewards(int starTier, int level);

    /// <summary>The set with the highest priority counts as the most valuable of several rewards.</summary>
    int Priority { get; }
}
