namespace Vell.Game.Model;

/// <summary>The picture of a currency among rewards.</summary>
public sealed class CurrencyResource(WeakAssetReference simpleWeakAsset) : IUIItemResource
{
    public WeakAssetReference SimpleWeakAsset => simpleWeakAsset;
}
