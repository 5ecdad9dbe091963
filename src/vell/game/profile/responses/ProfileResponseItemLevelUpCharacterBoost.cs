/*
 * Parses the improvement of one boost slot of a character, applies it to the inventory and
 * describes it in an analytics event. TryParseFrom must succeed first, because the other methods
 * rely on the instance ID and slot index that it stores. The event combines the parsed level with
 * data of the character, which is looked up in the inventory again.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using EconParams = Vell.Game.Analytics.VellAnalyticsEvents.EconParams;

namespace Vell.Game.Profile;

/// <summary>Always raises the boost slot by one level. The new level is only reported to analytics.</summary>
public sealed class ProfileResponseItemLevelUpCharacterBoost(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaLevel { get; private set; }
    public int SlotIndex { get; private set; }
    public int NewLevel { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaLevel", out int deltaLevel)
            || !container.TryGetIntValue("slotIndex", out int slotIndex)
            || !container.TryGetIntValue("newLevel", out int newLevel)) return false;
        (InstanceID, DeltaLevel, SlotIndex, NewLevel) = (instanceID, deltaLevel, slotIndex, newLevel);
        return true;
    }

    /// <summary>
    /// A relative change: calling this twice for one response would raise the slot twice.
    /// </summary>
    public void ApplyLocalChanges() => inventory.ImproveCharacterBoost(InstanceID!, SlotIndex);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator)
    {
        if (inventory.GetCharacter(InstanceID) is not { } hero) return null;
        var analyticsEvent = creator.CreateCharacterEvent(EconItemType.ImprovedCharacterBoost, hero, hero.Progress.StarTier.Current);
        analyticsEvent.SetParam(EconParams.InventoryItem.Level, NewLevel);
        // An index outside the list yields null instead of an exception, and the event is then
        // sent without the secondary ID.
        if (hero.Representation.CharacterBase.LaunchOptionEquipments.ElementAtOrDefault(SlotIndex) is { } boost)
            analyticsEvent.SetParam(EconParams.InventoryItem.SecondaryID, boost.BaseID);
        return analyticsEvent;
    }
}
