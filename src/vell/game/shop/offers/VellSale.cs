namespace Vell.Game.Shop;

public abstract class VellSale : Asset
{
    /// <summary>By the ids of the offers.</summary>
    public List<string> ItemsOnSale = [];
    public int NotificationPriority;
}
