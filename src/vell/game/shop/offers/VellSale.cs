namespace Vell.Game.Shop;

public abstract class VellSale : Asset
{
    /// <summary>The ids of the offers.</summary>
    public List<string> ItemsOnSale = [];
    public int NotificationPriority;
}
