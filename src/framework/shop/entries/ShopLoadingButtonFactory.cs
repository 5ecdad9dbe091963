namespace Kestra.Vantrel;

/// <summary>Makes the entries that stand in the shop when others can't.</summary>
public sealed class ShopLoadingButtonFactory : Factory<ShopLoadingButtonFactory.Config, ShopPurchasableButton>
{
    public enum LoadingType
    {
        Standard = 0,
        ConnectionProblem = 1,
    }

    public sealed record Config(LoadingType LoadingType, UIRect UnderTransform, ShopPanelContext? ShopPanelContext);
}
