namespace Vell.Game.Shop;

/// <summary>A sale of one or more offers. If several sales contain the same offer, the one that was loaded last counts.</summary>
public abstract class VellSale : Asset
{
    /// <summary>The ids of the offers.</summary>
    public List<string> ItemsOnSale = [];

    /// <summary>Not used by the shop.</summary>
    public int NotificationPriority;
}
