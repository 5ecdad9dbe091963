using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Shop;

/// <summary>What came of a tap that pays.</summary>
/// <param name="IsConfirmed">False: nothing was done, for example because the player has too little.</param>
/// <param name="LoadingPromise">The work that is still going on.</param>
public readonly record struct ConfirmResult(bool IsConfirmed, IPromise? LoadingPromise = null);
