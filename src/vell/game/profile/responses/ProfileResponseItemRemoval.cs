/*
 * Defines the common course of a removal: parse the instance ID, remember the item, delete it,
 * then create the event from the remembered item. Subclasses supply the lookup, the deletion and
 * the event for their kind of item.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

/// <summary>The removal of an owned item, which is also reported to analytics.</summary>
public abstract class ProfileResponseItemRemoval<T>
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseStringItem where T : class
{
    T? removedItem;

    public bool TryParseFrom(string sourceKey, string instanceID)
    {
        InstanceID = instanceID;
        return IsValid;
    }

    /// <summary>
    /// Must run before ApplyLocalChanges, while the item can still be found. Otherwise removedItem
    /// stays null and no event is created.
    /// </summary>
    public void PrepareAnalyticsBeforeApplyingLocalChanges() => removedItem = Find(InstanceID!);

    public void ApplyLocalChanges() => Delete(InstanceID!);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        removedItem == null ? null : CreateEvent(creator, removedItem);

    protected abstract T? Find(string instanceID);
    protected abstract void Delete(string instanceID);
    protected abstract IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, T item);
}
