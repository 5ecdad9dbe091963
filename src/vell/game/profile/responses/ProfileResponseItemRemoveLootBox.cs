/*
 * Removes a loot box from the inventory and reports it as spent, through the steps of the base
 * class.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveLootBox(Inventory inventory) : ProfileResponseItemRemoval<ILootInstance>
{
    protected override ILootInstance? Find(string instanceID) => inventory.GetLoot(instanceID);
    protected override void Delete(string instanceID) => inventory.DeleteLoot(instanceID);
    /// <summary>
    /// Both IDs come from the instance remembered before the deletion.
    /// </summary>
    protected override IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, ILootInstance item) =>
        creator.CreateItemEvent(EconItemType.SpentLootBox, item.LootBase.BaseID, item.InstanceID);
}
