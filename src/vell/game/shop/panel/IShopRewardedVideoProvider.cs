using Kestra.Vantrel.Util.Promise;
using R3;

namespace Kestra.Vantrel;

/// <summary>The video behind an entry of the shop.</summary>
public interface IShopRewardedVideoProvider
{
    Observable<bool> AdCooldownIsFinished { get; }
    IPromise DisplayAd();
    bool PlacementIsAvailable();
}
