namespace Kestra.Vantrel;

/// <summary>Takes a button from the pool for the entry's size and highlighting.</summary>
public sealed class PurchasableButtonFactory(
    [InjectOptional("regular")] ShopPurchasableButton.Pool? regularPool, [InjectOptional("small")] ShopPurchasableButton.Pool? smallPool,
    [InjectOptional("highlighted")] ShopPurchasableButton.Pool? highlightedPool,
    [InjectOptional("highlightedSmall")] ShopPurchasableButton.Pool? smallHighlightedPool) : IFactory<ShopPurchasableButton.Config, ShopPurchasableButton>
{
    public const string NoTemplate = "No prefab specified for requested shop button";

    public ShopPurchasableButton Create(ShopPurchasableButton.Config config)
    {
        // Only highlighted entries of regular size have a fallback.
        var pool = config switch
        {
            { IsSmall: true, IsHighlighted: true } => smallHighlightedPool,
            { IsSmall: true } => smallPool,
            { IsHighlighted: true } => highlightedPool ?? regularPool,
            _ => regularPool,
        };
        return (pool ?? throw new InvalidOperationException(NoTemplate)).Spawn(config);
    }
}
