using Kestra.Vantrel.AnalyticsService;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveAlien(Inventory inventory) : ProfileResponseItemRemoval<IInventoryAlienInstance>
{
    protected override IInventoryAlienInstance? Find(string instanceID) => inventory.GetAlien(instanceID);
    protected override void Delete(string instanceID) => inventory.DeleteAlien(instanceID);
    protected override IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, IInventoryAlienInstance removed) =>
        creator.CreateAlienEvent(
            EconItemType.SpentAlien, removed, removed.Progress.StarTier.Current, removed.Progress.Level.Current, removed.Progress.XP.Current);
}
