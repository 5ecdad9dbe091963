/*
 * Removes a custom item, identified by its type and instance ID, from the local store, and lets
 * the analytics reporter registered for that type describe the removal.
 */
using Kestra.Vantrel.AnalyticsService;
using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemRemoveCustomItem(
    MutableCustomItemStore customItems, CustomItemTypeTransactionalAnalyticsRegistry analyticsRegistry)
    : ProfileItemCustomItem, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    /// <summary>The item before its removal. Null if there was none.</summary>
    public ICustomItem? RemovedItem { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem) => PopulateFromDataContainer(dcItem);

    /// <summary>
    /// Must run before ApplyLocalChanges, which takes the item out of the store.
    /// </summary>
    public void PrepareAnalyticsBeforeApplyingLocalChanges() => RemovedItem = customItems.GetItem(Type, InstanceID);

    public void ApplyLocalChanges() => customItems.RemoveItem(Type, InstanceID);

    /// <summary>
    /// A type without a reporter gives no event. The reporter gets this object and can read
    /// RemovedItem, which may be null.
    /// </summary>
    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        analyticsRegistry.TryGetAnalyticsReporterForType(Type, out var reporter) ? reporter.CreateEventForRemovedItem(this, creator) : null;
}
