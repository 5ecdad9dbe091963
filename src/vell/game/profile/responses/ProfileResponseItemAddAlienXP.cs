/*
 * Applies experience that an alien received. The server sends both the gain and the new total: the
 * total replaces the one in the inventory, and the gain goes to analytics. The event takes tier
 * and level from the alien in the inventory, so it's null if the alien isn't there.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemAddAlienXP(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaXP { get; private set; }
    public int TotalXP { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // The item is filled only after all three values were read, so a failed parse leaves it
        // unchanged.
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaXP", out int deltaXP)
            || !container.TryGetIntValue("totalXP", out int totalXP)) return false;
        (InstanceID, DeltaXP, TotalXP) = (instanceID, deltaXP, totalXP);
        return true;
    }

    public void ApplyLocalChanges() => inventory.SetAlienXP(InstanceID!, TotalXP);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        inventory.GetAlien(InstanceID) is { } alien
            ? creator.CreateAlienEvent(EconItemType.ReceivedAlienXP, alien, alien.Progress.StarTier.Current, alien.Progress.Level.Current, DeltaXP)
            : null;
}
