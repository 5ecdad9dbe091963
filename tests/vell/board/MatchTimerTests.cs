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
        test.Step(2, .3);
        Assert.Equal(9.9f, timer.TimeLeft.Current, .001f);
        timer.AddTimeNormalized(.5f);
        Assert.Equal([0, .1f], increases.Select(static value => MathF.Round(value, 3)));

        var stopLens = timer.RequestStopTimerLens();
        test.Step(2, .3);
        Assert.Equal((1, true), (timer.TimeLeftNormalized.Current, timer.TimerActive.Current));
        stopLens.Finish();
        test.Step(40, .3);
        Assert.False(timer.TimerActive.Current);
        timer.RequestHoldTimerActiveLens();
        timer.JumpToTime(0);
        Assert.True(timer.TimerActive.Current);
    }
}
