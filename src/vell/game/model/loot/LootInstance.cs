using Vell.Framework.Online;

namespace Vell.Game.Model;

/// <summary>A crystal (a loot box) that the player owns.</summary>
public interface ILootInstance
{
    string InstanceID { get; }
    ILootBase LootBase { get; }
    string LocalizedName { get; }
    string LocalizedDescription { get; }
    WeakAssetReference AvatarWeakAsset { get; }
    WeakAssetReference ComplexAssetPath { get; }
    bool IsNew { get; }
    void FlagAsOld();

    /// <summary>The duration of the crystal's timer, in seconds.</summary>
    double TimeToUnlock { get; }

    /// <summary>Whether the server allows the crystal to be opened without a timer.</summary>
    bool IsUnlockedAlready { get; }
    ILotteryRewards? LotteryRewards { get; }
    IFixedRewards? FixedRewards { get; }

    /// <summary>The timer that must run out before the crystal can be opened.</summary>
    ITimeWrapper TimeWrapper { get; }

    /// <summary>By how many seconds the timer was shortened in total.</summary>
    int SecondsTimerReduced { get; }
    string PostOpenDialogueID { get; }
}

public sealed class LootInstance : ILootInstance
{
    readonly LootInstanceData _lootInstanceData;

    public LootInstance(ILootBase lootBase, string localizedName, string localizedDescription, LootInstanceData lootInstanceData)
    {
        (LootBase, LocalizedName, LocalizedDescription) = (lootBase, localizedName, localizedDescription);
        _lootInstanceData = lootInstanceData;
        TimeWrapper = new TimeWrapper(lootInstanceData.EpochUTCStartTime);
        lootInstanceData.EpochUTCStartTimeChanged += start => TimeWrapper = new TimeWrapper(start);
    }

    public string InstanceID => _lootInstanceData.InstanceID!;
    public ILootBase LootBase { get; }
    public string LocalizedName { get; }
    public string LocalizedDescription { get; }
    public WeakAssetReference AvatarWeakAsset => LootBase.SimpleWeakAsset;
    public WeakAssetReference ComplexAssetPath => LootBase.ComplexWeakAsset;
    public bool IsNew => _lootInstanceData.IsNew;
    public double TimeToUnlock => LootBase.TimeToUnlock;
    public bool IsUnlockedAlready { get; set; }
    public ILotteryRewards? LotteryRewards => LootBase.LotteryRewards;
    public IFixedRewards? FixedRewards => LootBase.FixedRewards;
    public ITimeWrapper TimeWrapper { get; private set; }
    public int SecondsTimerReduced { get; set; }
    public string PostOpenDialogueID => LootBase.PostOpenDialogueID;

    public void FlagAsOld() => _lootInstanceData.FlagAsOld();

    /// <summary>Starts the timer. Does nothing if it has started before.</summary>
    public void StartUnlock(DateTime utcStartDateTime)
    {
        if (_lootInstanceData.EpochUTCStartTime == LootInstanceData.NotStarted)
            _lootInstanceData.EpochUTCStartTime = (utcStartDateTime - DateTime.UnixEpoch).TotalSeconds;
    }
}
