/*
 * Builds item events in layers: CreateItemEvent gets an event from the creator and sets the two
 * IDs, and the character and alien variants call it and add their own parameters. None of them
 * reports the event; they return it so that the caller can add more. SetAlienType and SetProgress
 * can also be applied to an event that was made in another way.
 */
using Kestra.Vantrel.AnalyticsService;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Analytics;

/// <summary>Creates events about items, with the parameters that are common to one kind of item.</summary>
static class TransactionalAnalyticsExtensions
{
    /// <summary>
    /// Null IDs become empty strings, so both parameters are set even for an item without an
    /// instance.
    /// </summary>
    public static IAnalyticsEvent CreateItemEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, string? baseID, string? instanceID)
    {
        var analyticsEvent = creator.CreateAnalyticsEventContainer(itemType);
        analyticsEvent.SetParam(EconParams.InventoryItem.BaseID, baseID ?? "");
        analyticsEvent.SetParam(EconParams.InventoryItem.InstanceID, instanceID ?? "");
        return analyticsEvent;
    }

    /// <summary>
    /// The tier comes from the caller and isn't read from the character, so the caller decides
    /// whether the event shows the state before or after a change.
    /// </summary>
    public static IAnalyticsEvent CreateCharacterEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, IInventoryCharacterInstance character, int tier)
    {
        var analyticsEvent = creator.CreateItemEvent(
            itemType, character.Representation.CharacterBase.BaseID, character.ItemInformation.InstanceID);
        analyticsEvent.SetParam(EconParams.InventoryItem.Tier, tier);
        return analyticsEvent;
    }

    /// <summary>
    /// As with characters, the progress values are the caller's; only the IDs and the type are read
    /// from the alien.
    /// </summary>
    public static IAnalyticsEvent CreateAlienEvent(
        this ITransactionalAnalyticsEventCreator creator, EconItemType itemType, IInventoryAlienInstance alien, int tier, int level, int xp)
    {
        var alienBase = alien.Representation.AlienBase;
        var analyticsEvent = creator.CreateItemEvent(itemType, alienBase.BaseID, alien.ItemInformation.InstanceID);
        analyticsEvent.SetAlienType(alien);
        analyticsEvent.SetProgress(tier, level, xp);
        return analyticsEvent;
    }

    /// <summary>
    /// An alien base may have no type, which is recorded as an empty string.
    /// </summary>
    public static void SetAlienType(this IAnalyticsEvent analyticsEvent, IInventoryAlienInstance alien) =>
        analyticsEvent.SetParam(EconParams.AlienItem.AlienTypeID, alien.Representation.AlienBase.AlienType?.AlienTypeId ?? "");

    public static void SetProgress(this IAnalyticsEvent analyticsEvent, int tier, int level, int xp)
    {
        analyticsEvent.SetParam(EconParams.InventoryItem.Tier, tier);
        analyticsEvent.SetParam(EconParams.InventoryItem.Level, level);
        analyticsEvent.SetParam(EconParams.InventoryItem.XP, xp);
    }
}
