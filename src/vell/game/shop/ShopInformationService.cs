namespace Vell.Game.Shop;

/// <summary>Lists what the shop offers.</summary>
public abstract class ShopInformationService : VantrelInitializableBehaviour
{
    /// <summary>The next listing points out what the configuration names.</summary>
    public abstract void HighlightPurchase(ShopEntranceConfiguration configuration);
}
