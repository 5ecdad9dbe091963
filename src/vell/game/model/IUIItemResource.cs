namespace Vell.Game.Model;

/// <summary>The picture of something that screens show, and an optional extra object that can be requested by type.</summary>
public interface IUIItemResource
{
    WeakAssetReference SimpleWeakAsset { get; }

    /// <summary>
    /// Returns whether the item supports objects of this type. The result may still be null, as for an alien without a type. Most items support none.
    /// </summary>
    /// <param name="optional">Has no effect, and neither has <paramref name="identifier"/>: an item has at most one object of each type.</param>
    bool TryResolve<T>(out T? result, bool optional = false, object? identifier = null)
    {
        result = default;
        return false;
    }
}
