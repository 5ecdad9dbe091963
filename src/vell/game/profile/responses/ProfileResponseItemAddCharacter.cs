using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemAddCharacter(Inventory inventory, InventoryCharacterCreator creator)
    : ProfileItemCharacter, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer dcItem) => TryParseFromDataContainer(dcItem);

    public void ApplyLocalChanges()
    {
        if (creator.TryCreateCharacterInstance(out var instance, this)) inventory.AddCharacter(instance, isNew: true);
    }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var analyticsEvent = creator.CreateItemEvent(EconItemType.ReceivedCharacter, BaseID, InstanceID);
        analyticsEvent.SetParam(EconParams.InventoryItem.Tier, Tier);
        return analyticsEvent;
    }
}
