using Kestra.Vantrel.AnalyticsService;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Analytics;

/// <summary>The parameters that events of one kind of item share.</summary>
static class TransactionalAnalyticsExtensions
{
    public static IAnalyticsEvent CreateItemEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, string? baseID, string? instanceID)
    {
        var created = creator.CreateAnalyticsEventContainer(itemType);
        created.SetParam(EconParams.InventoryItem.BaseID, baseID ?? "");
        created.SetParam(EconParams.InventoryItem.InstanceID, instanceID ?? "");
        return created;
    }

    public static IAnalyticsEvent CreateCharacterEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, IInventoryCharacterInstance character, int tier)
    {
        var created = creator.CreateItemEvent(
            itemType, character.Representation.CharacterBase.BaseID, character.ItemInformation.InstanceID);
        created.SetParam(EconParams.InventoryItem.Tier, tier);
        return created;
    }

    public static IAnalyticsEvent CreateAlienEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, IInventoryAlienInstance alien, int tier, int level, int xp)
    {
        var alienBase = alien.Representation.AlienBase;
        var created = creator.CreateItemEvent(itemType, alienBase.BaseID, alien.ItemInformation.InstanceID);
        created.SetAlienType(alien);
        created.SetProgress(tier, level, xp);
        return created;
    }

    public static void SetAlienType(this IAnalyticsEvent created, IInventoryAlienInstance alien) =>
        created.SetParam(EconParams.AlienItem.AlienTypeID, alien.Representation.AlienBase.AlienType?.AlienTypeId ?? "");

    public static void SetProgress(this IAnalyticsEvent created, int tier, int level, int xp)
    {
        created.SetParam(EconParams.InventoryItem.Tier, tier);
        created.SetParam(EconParams.InventoryItem.Level, level);
        created.SetParam(EconParams.InventoryItem.XP, xp);
    }
}
