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
        // The game sends its earlier claims together with each new one, so the list is only refused if it contains no new one.
        if (claims.All(earlierClaims.Contains)) throw RefusedChangeException.Illegal("no new gift is claimed");
    }

    /// <summary>Returns the claimed gifts, each with the day for which it was claimed. Gifts that exist only once have no day.</summary>
    static HashSet<(string Id, string Day)> ClaimsIn(IDataContainer? values) =>
    [
        .. (values?.GetDataContainerValue(VellKeyValueKeys.GiftBoxIDsClaimed)?.GetDataContainerListValue(VellGiftInbox.kKeyClaimedScheduledGiftBoxList) ?? [])
            .Select(static claim => (
                claim.RequireText(VellGiftInbox.kKeyGiftBoxID).ToUpperInvariant(),
                claim.ContainsKey(VellGiftInbox.kKeyClaimedDate) ? claim.RequireDate(VellGiftInbox.kKeyClaimedDate).Split('T')[0] : "")),
    ];
}
