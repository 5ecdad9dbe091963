namespace Vell.Tests.Model;

public class LootTimerTests
{
    readonly TestTime time = new();

    /// <summary>The timer lasts 3,600 seconds. If the seconds since its start are null, it hasn't been started.</summary>
    [Theory]
    [InlineData(600, 1000, 2000)]
    [InlineData(600, 4000, 0)]
    [InlineData(600, null, 3000)]
    [InlineData(5000, null, 0)]    // shortened by more than it lasts
    public void The_time_left_for_a_crystal_follows_from_its_start_and_its_reductions(int reducedSeconds, int? secondsSinceStart, float remaining)
    {
        var crystal = new LootInstance(new LootBaseScriptable { TimeToUnlock = 3600 }, "", "", new("a", "")) { SecondsTimerReduced = reducedSeconds };
        if (secondsSinceStart is { } seconds)
        {
            crystal.StartUnlock(time.Now.AddSeconds(-seconds));
            // Ignored: the timer runs already.
            crystal.StartUnlock(time.Now);
        }
        var helper = new InventoryLootHelper(time);
        Assert.Equal(remaining, helper.GetTimerRemainingSeconds(crystal));
        crystal.IsUnlockedAlready = true;
        Assert.Equal(0, helper.GetTimerRemainingSeconds(crystal));
    }
}
