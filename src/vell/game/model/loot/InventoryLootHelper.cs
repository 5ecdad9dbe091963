using Vell.Framework.Online;

namespace Vell.Game.Model;

public sealed class InventoryLootHelper(ITimeService timeService)
{
    /// <summary>Returns the seconds until the crystal can be opened. If its timer hasn't started, this is the whole duration.</summary>
    public float GetTimerRemainingSeconds(ILootInstance lootInstance)
    {
        if (lootInstance.IsUnlockedAlready) return 0;
        // A timer may have been reduced by more than its duration. A negative remainder would lead to a negative price, which pays the player.
        double duration = Math.Max(0, lootInstance.TimeToUnlock - lootInstance.SecondsTimerReduced);
        var now = timeService.CurrentGlobalUTCDateTime;
        double remaining = lootInstance.TimeWrapper.TimeRemaining(now, duration).TotalSeconds;
        if (remaining >= 0) return (float)remaining;
        // The remaining time is also negative if the timer hasn't started, but only a started timer can expire.
        return lootInstance.TimeWrapper.IsExpired(now, duration) ? 0 : (float)duration;
    }
}
