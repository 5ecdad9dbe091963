using Vell.Framework.Online;

namespace Vell.Game.Model;

public sealed class InventoryLootHelper(ITimeService timeService)
{
    /// <summary>Until the box can be opened. A timer that has not begun has all its time left.</summary>
    public float GetTimerRemainingSeconds(ILootInstance lootInstance)
    {
        if (lootInstance.IsUnlockedAlready) return 0;
        // Shortened by more than its length, a timer has nothing left; less than nothing would make the price pay the player.
        double duration = Math.Max(0, lootInstance.TimeToUnlock - lootInstance.SecondsTimerReduced);
        var now = timeService.CurrentGlobalUTCDateTime;
        double remaining = lootInstance.TimeWrapper.TimeRemaining(now, duration).TotalSeconds;
        if (remaining >= 0) return (float)remaining;
        return lootInstance.TimeWrapper.IsExpired(now, duration) ? 0 : (float)duration;
    }
}
