namespace Vell.Game.Model;

/// <summary>The definition of a loot box, which all owned boxes of this kind share.</summary>
public interface ILootBase : ILocalizedUIItemResource, IUIItemResource
{
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>How long its timer runs before it can be opened, in seconds.</summary>
    double TimeToUnlock { get; }
    bool IsTimerSkippable { get; }
    bool CanRequestNotifications { get; }
    ILotteryRewards? LotteryRewards { get; }
    IFixedRewards? FixedRewards { get; }

    /// <summary>Its rank when the most valuable reward is chosen.</summary>
    int Priority { get; }

    /// <summary>Returns the chances of the highest star tiers, the highest tier first.</summary>
    List<LootChance> GetTopLootChances(int topCount);

    /// <summary>A dialogue that follows the opening; may be empty.</summary>
    string PostOpenDialogueID { get; }
}
