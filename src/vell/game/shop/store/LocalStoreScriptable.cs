namespace Vell.Game.Shop;

/// <summary>The products of the game's own store.</summary>
public sealed class LocalStoreScriptable : Asset
{
    public const string Path = "ScriptableObjects/Shop/LocalStore";

    public List<LocalStoreProduct> Products = [];
}

public sealed class LocalStoreProduct
{
    public string Sku = "";

    /// <summary>In cents.</summary>
    public int Price;
}
