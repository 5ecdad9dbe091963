namespace Kestra.Vantrel;

/// <summary>Creates the placeholders that are shown while the shop is loading or can't be loaded.</summary>
public sealed class ShopLoadingButtonFactory : Factory<ShopLoadingButtonFactory.Config, ShopPurchasableButton>
{
    public enum LoadingType
    {
        Standard = 0,
        ConnectionProblem = 1,
    }

    public sealed record Config(LoadingType LoadingType, UIRect UnderTransform, ShopPanelContext? ShopPanelContext);
}
