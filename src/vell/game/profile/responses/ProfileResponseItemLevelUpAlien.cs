/*
 * Applies an alien's level-up. The server sends the new level and the new experience total, and
 * both replace the local values, so nothing is calculated here. The event takes the star tier from
 * the alien in the inventory, so it's null if the alien isn't there.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemLevelUpAlien(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaLevel { get; private set; }
    public int NewLevel { get; private set; }
    public int TotalXP { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // All four values are required, and the item is filled only once they have been read.
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaLevel", out int deltaLevel)
            || !container.TryGetIntValue("newLevel", out int newLevel)
            || !container.TryGetIntValue("totalXP", out int totalXP)) return false;
        (InstanceID, DeltaLevel, NewLevel, TotalXP) = (instanceID, deltaLevel, newLevel, totalXP);
        return true;
    }

    public void ApplyLocalChanges()
    {
        inventory.SetAlienLevel(InstanceID!, NewLevel);
        inventory.SetAlienXP(InstanceID!, TotalXP);
    }

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        inventory.GetAlien(InstanceID) is { } alien
            ? creator.CreateAlienEvent(EconItemType.ReceivedAlienLevelUp, alien, alien.Progress.StarTier.Current, NewLevel, TotalXP)
            : null;
}
