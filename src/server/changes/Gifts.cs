using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>The game knows which gifts there are; here each is taken once, or once a day.</summary>
static class Gifts
{
    /// <summary>Has to be asked before the modification is applied.</summary>
    public static void CheckClaims(Change change)
    {
        if (change.Reason != ProfileModificationReason.ClaimGiftBox) return;
        var taken = ClaimsIn(change.Profile.Find(PlayerProfile.KeyValues, VellKeyValueKeys.GiftBoxIDsClaimed));
        var claims = (change.RequestedChanges.GetDataContainerListValue("setKeyValues") ?? []).SelectMany(ClaimsIn);
        if (claims.All(taken.Contains)) throw RefusedChangeException.Illegal("no gift is taken that was still there");
    }

    static HashSet<(string Id, string Day)> ClaimsIn(IDataContainer? values) =>
    [
        .. (values?.GetDataContainerValue(VellKeyValueKeys.GiftBoxIDsClaimed)?.GetDataContainerListValue(VellGiftInbox.kKeyClaimedScheduledGiftBoxList) ?? [])
            .Select(static claim => (
                claim.Text(VellGiftInbox.kKeyGiftBoxID).ToUpperInvariant(),
                claim.ContainsKey(VellGiftInbox.kKeyClaimedDate) ? claim.Date(VellGiftInbox.kKeyClaimedDate).Split('T')[0] : "")),
    ];
}
