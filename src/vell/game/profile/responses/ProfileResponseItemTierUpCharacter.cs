using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Analytics;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemTierUpCharacter(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public int DeltaTier { get; private set; }
    public int NewTier { get; private set; }
    public int NewLevel { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer dcItem)
    {
        if (!dcItem.TryGetStringValue("instanceID", out string? instanceID)
            || !dcItem.TryGetIntValue("deltaTier", out int deltaTier)
            || !dcItem.TryGetIntValue("newTier", out int newTier)
            || !dcItem.TryGetIntValue("newLevel", out int newLevel)) return false;
        (InstanceID, DeltaTier, NewTier, NewLevel) = (instanceID, deltaTier, newTier, newLevel);
        return true;
    }

    public void ApplyLocalChanges()
    {
        inventory.UpgradeCharacter(InstanceID!, NewTier);
        inventory.SetCharacterLevel(InstanceID!, NewLevel);
    }

    public IAnalyticsEvent? GeneratePostChangeTransactionalAnalytics(ITransactionalAnalyticsEventCreator creator) =>
        inventory.GetCharacter(InstanceID) is { } hero
            ? creator.CreateCharacterEvent(EconItemType.ReceivedCharacterTierUp, hero, NewTier)
            : null;
}
