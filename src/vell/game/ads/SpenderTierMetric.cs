/*
 * Keeps the tag that VellWaterfallAdManager.HasPaid reads to spare paying players interstitials.
 * The constructor takes the current tier from the account's tags, or sends None if there is no
 * such tag. After that, ReportSpend converts each reported price to a tier and sends it only if it
 * is higher, unless forced.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;

namespace Vell.Game.Ads;

/// <summary>The values of the account's tag <see cref="VellUserTag.spendertier"/>.</summary>
public enum SpenderTier
{
    /// <summary>
    /// The order matters, as ReportSpend compares tiers by value. The names are stored as tag
    /// values and parsed again at the next start.
    /// </summary>
    None,
    tier1,
    tier2,
    tier3,
    tier4,
}

/// <summary>Tags the player's account by the largest purchase so far.</summary>
public sealed class SpenderTierMetric
{
    readonly ProfileInterface _profileInterface;
    readonly UserTagProfileInterface _userTagProfileInterface;
    readonly GameProfileRequestFactory _requestFactory;
    SpenderTier currentTier;

    public SpenderTierMetric(
        ProfileInterface profileInterface, UserTagProfileInterface userTagProfileInterface, GameProfileRequestFactory requestFactory, IVellUserTags userTags)
    {
        _profileInterface = profileInterface;
        _userTagProfileInterface = userTagProfileInterface;
        _requestFactory = requestFactory;
        if (userTags.TryGetEnumTagValue(nameof(VellUserTag.spendertier), out string? tier)) Enum.TryParse(tier, out currentTier);
        else ReportSpend(ProfileModificationReason.Initialization, priceUSD: 0, forceSend: true);
    }

    /// <returns>Null when the purchase changes nothing.</returns>
    public IPromise<GameProfileModificationResponse>? ReportSpend(ProfileModificationReason reason, decimal priceUSD, bool forceSend = false)
    {
        var tier = ConvertToTier(priceUSD);
        // At tier2, a price of 5 gives tier1 and ends here, while 25 gives tier3 and is sent.
        // Without forceSend, the constructor's None would end here, too.
        if (currentTier >= tier && !forceSend) return null;
        Snitch.Log($"SpenderTierMetric: Setting spender tag to {tier}");
        currentTier = tier;
        var request = _requestFactory.Create(reason);
        _userTagProfileInterface.SetUserTag(request, VellUserTag.spendertier, tier.ToString());
        return _profileInterface.SendCustomRequest(request);
    }

    /// <summary>
    /// The first match from the top wins: 10.99 is tier1 and 11 is tier2. Zero and negative prices
    /// give None.
    /// </summary>
    internal static SpenderTier ConvertToTier(decimal priceUSD) => priceUSD switch
    {
        >= 31 => SpenderTier.tier4,
        >= 21 => SpenderTier.tier3,
        >= 11 => SpenderTier.tier2,
        > 0 => SpenderTier.tier1,
        _ => SpenderTier.None,
    };
}
