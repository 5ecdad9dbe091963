/*
 * Adds a hero from the response to the inventory. The item itself is the description from which
 * the creator builds the hero, and if the creator fails, the inventory stays as it was.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemAddCharacter(Inventory inventory, InventoryCharacterCreator characterCreator)
    : ProfileItemCharacter, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public bool TryParseFrom(string sourceKey, IDataContainer container) => TryParseFromDataContainer(container);

    public void ApplyLocalChanges()
    {
        if (characterCreator.TryCreateCharacterInstance(out var instance, this)) inventory.AddCharacter(instance, isNew: true);
    }

    public IAnalyticsEvent GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        // The event uses only parsed values, so it doesn't depend on the hero being in the
        // inventory.
        var analyticsEvent = creator.CreateItemEvent(EconItemType.ReceivedCharacter, BaseID, InstanceID);
        analyticsEvent.SetParam(EconParams.InventoryItem.Tier, Tier);
        return analyticsEvent;
    }
}
