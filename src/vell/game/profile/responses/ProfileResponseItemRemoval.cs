using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

/// <summary>Something that the player no longer owns. Analytics hear what it was.</summary>
public abstract class ProfileResponseItemRemoval<T>
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseStringItem where T : class
{
    T? removed;

    public bool TryParseFrom(string sourceKey, string sItem)
    {
        InstanceID = sItem;
        return IsValid;
    }

    public void PrepareAnalyticsBeforeApplyingLocalChanges() => removed = Find(InstanceID!);

    public void ApplyLocalChanges() => Delete(InstanceID!);

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        removed == null ? null : CreateEvent(creator, removed);

    protected abstract T? Find(string instanceID);
    protected abstract void Delete(string instanceID);
    protected abstract IAnalyticsEvent CreateEvent(ITransactionalAnalyticsEventCreator creator, T removed);
}
