namespace Vell.Game.Model;

/// <summary>The picture of a currency among rewards.</summary>
public sealed class CurrencyResource(WeakAssetReference simpleWeakAsset) : IUIItemResource
{
    public WeakAssetReference SimpleWeakAsset => simpleWeakAsset;

    public bool TryResolve<T>(out T? result, bool optional = false, object? identifier = null)
    {
        result = default;
        return false;
    }
}
