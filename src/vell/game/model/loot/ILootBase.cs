namespace Vell.Game.Model;

/// <summary>What a loot box is before anybody owns it.</summary>
public interface ILootBase : ILocalizedUIItemResource, IUIItemResource
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>Seconds from the start of its timer until it opens.</summary>
    double TimeToUnlock { get; }
    bool IsTimerSkippable { get; }
    bool CanRequestNotifications { get; }
    ILotteryRewards? LotteryRewards { get; }
    IFixedRewards? FixedRewards { get; }

    /// <summary>Its rank where the most valuable reward is chosen.</summary>
    int Priority { get; }

    /// <summary>The chances of the highest star tiers, best first.</summary>
    List<LootChance> GetTopLootChances(int topCount);

    /// <summary>A dialogue that follows the opening; may be empty.</summary>
    string PostOpenDialogueID { get; }
}
