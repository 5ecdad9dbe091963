/*
 * Adds a crystal from the response to the inventory. The creator builds it from this item, and if
 * it can't, nothing is added. The event needs only the parsed ids, so it can be made even then.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemAddLootBox(Inventory inventory, InventoryLootBoxCreator lootBoxCreator)
    : ProfileItemLootBox, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container) => TryParseFrom(container);

    public void ApplyLocalChanges()
    {
        if (lootBoxCreator.TryCreateLootBoxInstance(out var instance, this)) inventory.AddLoot(instance, isNew: true);
    }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        creator.CreateItemEvent(EconItemType.ReceivedLootBox, BaseID, InstanceID);
}
