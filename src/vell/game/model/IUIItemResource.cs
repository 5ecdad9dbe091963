namespace Vell.Game.Model;

/// <summary>The picture of something that screens show, and an extra object that they may ask for by type.</summary>
public interface IUIItemResource
{
    WeakAssetReference SimpleWeakAsset { get; }

    /// <summary>
    /// True means that it carries such an object; an alien without a type still answers true, with none. Most things carry nothing.
    /// </summary>
    bool TryResolve<T>(out T? result, bool optional = false, object? identifier = null)
    {
        result = default;
        return false;
    }
}
