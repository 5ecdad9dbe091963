using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Makes sure that each gift is claimed only once, or once a day. Which gifts exist is known only to the game.</summary>
static class Gifts
{
    /// <summary>Must be called before the modification is applied.</summary>
    public static void CheckClaims(Change change)
    {
        if (change.Reason != ProfileModificationReason.ClaimGiftBox) return;
        var earlierClaims = ClaimsIn(change.Profile.Find(PlayerProfile.KeyValues, VellKeyValueKeys.GiftBoxIDsClaimed));
        var claims = (change.RequestedChanges.GetDataContainerListValue("setKeyValues") ?? []).SelectMany(ClaimsIn);
        if (claims.All(earlierClaims.Contains)) throw RefusedChangeException.Illegal("no gift is taken that was still there");
    }

    static HashSet<(string Id, string Day)> ClaimsIn(IDataContainer? values) =>
    [
        .. (values?.GetDataContainerValue(VellKeyValueKeys.GiftBoxIDsClaimed)?.GetDataContainerListValue(VellGiftInbox.kKeyClaimedScheduledGiftBoxList) ?? [])
            .Select(static claim => (
                claim.Text(VellGiftInbox.kKeyGiftBoxID).ToUpperInvariant(),
                claim.ContainsKey(VellGiftInbox.kKeyClaimedDate) ? claim.Date(VellGiftInbox.kKeyClaimedDate).Split('T')[0] : "")),
    ];
}
