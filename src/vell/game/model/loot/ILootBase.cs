namespace Vell.Game.Model;

/// <summary>The definition of a crystal (a loot box), which all owned crystals of this kind share.</summary>
public interface ILootBase : ILocalizedUIItemResource, IUIItemResource
{
    /// <summary>The template of the crystal's large art.</summary>
    WeakAssetReference ComplexWeakAsset { get; }
    string BaseID { get; }

    /// <summary>How long the crystal's timer runs before it can be opened, in seconds.</summary>
    double TimeToUnlock { get; }
    bool IsTimerSkippable { get; }
    bool CanRequestNotifications { get; }
    ILotteryRewards? LotteryRewards { get; }
    IFixedRewards? FixedRewards { get; }

    /// <summary>The crystal with the highest priority counts as the most valuable of several rewards.</summary>
    int Priority { get; }

    /// <summary>Returns the chances of the highest star tiers, the highest tier first.</summary>
    List<LootChance> GetTopLootChances(int topCount);

    /// <summary>A dialogue that follows the opening; may be empty.</summary>
    string PostOpenDialogueID { get; }
}
