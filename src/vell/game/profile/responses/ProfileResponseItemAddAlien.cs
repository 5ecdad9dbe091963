/*
 * Adds an alien from the response to the inventory. Parsing fills the inherited values, and
 * ApplyLocalChanges passes this item to the creator as the description of the new alien. The
 * analytics event has to be generated after that, since it looks the alien up in the inventory.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>Ignores the experience that the server reports: a new alien has none.</summary>
public sealed class ProfileResponseItemAddAlien(Inventory inventory, InventoryAlienCreator alienCreator)
    : ProfileItemAlien, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        bool isComplete = TryParseFromDataContainer(container);
        XP = 0;
        return isComplete;
    }

    public void ApplyLocalChanges()
    {
        if (alienCreator.TryCreateAlienInstance(out var instance, this)) inventory.AddAlien(instance, isNew: true);
    }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        var analyticsEvent = creator.CreateItemEvent(EconItemType.ReceivedAlien, BaseID, InstanceID);
        analyticsEvent.SetParam(EconParams.InventoryItem.ArchetypeID, ArchetypeID!);
        analyticsEvent.SetProgress(Tier, Level, XP);
        // If the creator couldn't make the alien, it isn't found here, and the event goes without
        // the alien's type.
        if (inventory.GetAlien(InstanceID) is { } alien) analyticsEvent.SetAlienType(alien);
        return analyticsEvent;
    }
}
