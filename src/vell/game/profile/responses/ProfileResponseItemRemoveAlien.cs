/*
 * Removes an alien from the inventory and reports it as spent, through the steps of the base
 * class.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveAlien(Inventory inventory) : ProfileResponseItemRemoval<IInventoryAlienInstance>
{
    protected override IInventoryAlienInstance? Find(string instanceID) => inventory.GetAlien(instanceID);
    protected override void Delete(string instanceID) => inventory.DeleteAlien(instanceID);
    /// <summary>
    /// Star tier, level and XP are read from the instance remembered before the deletion, not from
    /// the inventory.
    /// </summary>
    protected override IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, IInventoryAlienInstance item) =>
        creator.CreateAlienEvent(
            EconItemType.SpentAlien, item, item.Progress.StarTier.Current, item.Progress.Level.Current, item.Progress.XP.Current);
}
