/*
 * Applies a change of a custom item to the local store, which is given both the complete new item
 * and the parameters to set, increment and remove.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemUpdateCustomItem(
    MutableCustomItemStore customItems, CustomItemTypeTransactionalAnalyticsRegistry analyticsRegistry)
    : ProfileItemUpdateCustomItem, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    /// <summary>The complete item as the server stores it.</summary>
    public IDataContainer UpdatedItem { get; private set; } = new MutableDataContainer();

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        // Both parts are required: the description of the change, read by the base class, and the
        // resulting item.
        if (!PopulateFromDataContainer(dcItem) || !dcItem.TryGetDataContainerValue("updatedItem", out var updatedItem)) return false;
        UpdatedItem = updatedItem;
        return true;
    }

    public void ApplyLocalChanges() => customItems.UpdateExistingItem(UpdatedItem, ParamsToSet, ParamsToIncrement, ParamsToRemove);

    /// <summary>
    /// A type without a reporter gives no event. The reporter gets this object, and so both the
    /// change and its result.
    /// </summary>
    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        analyticsRegistry.TryGetAnalyticsReporterForType(Type, out var reporter) ? reporter.CreateEventForUpdatedItem(this, creator) : null;
}
