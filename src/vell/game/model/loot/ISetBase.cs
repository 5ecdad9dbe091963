namespace Vell.Game.Model;

/// <summary>A hero and an alien that are given together.</summary>
public interface ISetBase
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>Returns both rewards at the same star tier and level.</summary>
    IFixedRewards GetRewards(int starTier, int level);

    /// <summary>Its rank when the most valuable reward is chosen.</summary>
    int Priority { get; }
}
