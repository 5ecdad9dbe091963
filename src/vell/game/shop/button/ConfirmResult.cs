using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Shop;

/// <summary>The result of a tap that pays.</summary>
/// <param name="IsConfirmed">False if nothing was done, for example because the player can't afford it.</param>
/// <param name="LoadingPromise">The work that is still in progress; null if there is none.</param>
public readonly record struct ConfirmResult(bool IsConfirmed, IPromise? LoadingPromise = null);
