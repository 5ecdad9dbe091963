using Vell.Game.Board;

namespace Vell.Tests.Board;

public class MatchTimerTests
{
    [Fact]
    public void The_match_timer_waits_out_an_added_pause_and_stands_still_while_a_lens_stops_it()
    {
        using var test = new TestWorld();
        var timer = test.Add<MatchTimer>();
        var increases = new List<float>();
        timer.OnTimerIncreasedBy += increases.Add;
        timer.SetMatchTime(10);
        timer.AddTime(5);
        timer.AddToPauseTime(.5f);
        test.Step(frames: 2, seconds: .3);
        // Of the .6 seconds, .5 were paused.
        Assert.Equal(9.9f, timer.TimeLeft.Current, .001f);
        timer.AddTimeNormalized(.5f);
        // Time can only be added up to the full 10 seconds.
        Assert.Equal([0, .1f], increases.Select(static value => MathF.Round(value, 3)));

        var stopLens = timer.RequestStopTimerLens();
        test.Step(frames: 2, seconds: .3);
        Assert.Equal(1, timer.TimeLeftNormalized.Current);
        // A stopped timer still counts as active.
        Assert.True(timer.TimerActive.Current);
        stopLens.Finish();
        // 12 seconds, so the time runs out.
        test.Step(frames: 40, seconds: .3);
        Assert.False(timer.TimerActive.Current);
        // This lens keeps the timer active even when no time is left.
        timer.RequestHoldTimerActiveLens();
        timer.JumpToTime(0);
        Assert.True(timer.TimerActive.Current);
    }
}
