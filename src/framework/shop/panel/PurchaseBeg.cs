using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>A purchase that the tutorial asks the player to make.</summary>
/// <param name="DialogGenerator">Starts the tutorial's dialogue about the purchase. The promise resolves at its end.</param>
public sealed record PurchaseBeg(ShopItem Product, Func<IPromise>? DialogGenerator);
