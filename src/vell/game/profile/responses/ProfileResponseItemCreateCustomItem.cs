using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemCreateCustomItem(
    MutableCustomItemStore customItems, CustomItemTypeTransactionalAnalyticsRegistry analyticsRegistry)
    : ProfileItemCreateCustomItem, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    /// <summary>The whole item as the server has it.</summary>
    public IDataContainer CreatedItem { get; private set; } = new MutableDataContainer();

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!PopulateFromDataContainer(dcItem) || !dcItem.TryGetDataContainerValue("createdItem", out var created)) return false;
        CreatedItem = created;
        return true;
    }

    public void ApplyLocalChanges() => customItems.CreateNewItem(CreatedItem);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        analyticsRegistry.TryGetAnalyticsReporterForType(Type, out var reporter) ? reporter.CreateEventForCreatedItem(this, creator) : null;
}
