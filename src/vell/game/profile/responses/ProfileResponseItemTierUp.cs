/*
 * Holds the parsing that tier-ups of aliens and heroes share. TryParseFrom fills the properties,
 * from which the subclasses then update the inventory and create the event.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

/// <summary>An alien or a hero has reached a higher star tier, and perhaps a higher level with it.</summary>
public abstract class ProfileResponseItemTierUp : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaTier { get; private set; }
    public int NewTier { get; private set; }
    public int NewLevel { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // The level is required even if it didn't change. Nothing is assigned unless all four
        // values can be read.
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("deltaTier", out int deltaTier)
            || !container.TryGetIntValue("newTier", out int newTier)
            || !container.TryGetIntValue("newLevel", out int newLevel)) return false;
        (InstanceID, DeltaTier, NewTier, NewLevel) = (instanceID, deltaTier, newTier, newLevel);
        return true;
    }

    /// <summary>
    /// Needs a successful parse first, since the implementations use InstanceID without a null
    /// check.
    /// </summary>
    public abstract void ApplyLocalChanges();
    public abstract IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator);
}
