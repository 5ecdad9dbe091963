using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>The tutorial wants the player to buy something.</summary>
/// <param name="DialogGenerator">Begins what is said about it; the promise settles at its end.</param>
public sealed record PurchaseBeg(ShopItem Product, Func<IPromise>? DialogGenerator);
