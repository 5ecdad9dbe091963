/*
 * Puts a custom item that the server created into the local store. What gets stored is the
 * complete item under createdItem, not the parameters of the creation. The event depends on the
 * item's type: if no reporter is registered for it, there is none.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemCreateCustomItem(
    MutableCustomItemStore customItems, CustomItemTypeTransactionalAnalyticsRegistry analyticsRegistry)
    : ProfileItemCreateCustomItem, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    /// <summary>The complete item as the server stores it.</summary>
    public IDataContainer CreatedItem { get; private set; } = new MutableDataContainer();

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        // An entry without createdItem is rejected, since there would be nothing to store.
        if (!PopulateFromDataContainer(dcItem) || !dcItem.TryGetDataContainerValue("createdItem", out var createdItem)) return false;
        CreatedItem = createdItem;
        return true;
    }

    public void ApplyLocalChanges() => customItems.CreateNewItem(CreatedItem);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        analyticsRegistry.TryGetAnalyticsReporterForType(Type, out var reporter) ? reporter.CreateEventForCreatedItem(this, creator) : null;
}
