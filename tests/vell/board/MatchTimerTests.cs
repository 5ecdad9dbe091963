using Vell.Game.Board;

namespace Vell.Tests.Board;

public class MatchTimerTests
{
    [Fact]
    public void The_clock_runs_on_after_its_pause_and_stands_while_it_is_stopped()
    {
        using var test = new TestWorld();
        var timer = test.Add<MatchTimer>();
        var added = new List<float>();
        timer.OnTimerIncreasedBy += added.Add;
        timer.SetMatchTime(10);
        timer.AddTime(5);
        timer.AddToPauseTime(.5f);
        test.Step(2, .3);
        Assert.Equal(9.9f, timer.TimeLeft.Current, .001f);
        timer.AddTimeNormalized(.5f);
        Assert.Equal([0, .1f], added.Select(static value => MathF.Round(value, 3)));

        var stop = timer.RequestStopTimerLens();
        test.Step(2, .3);
        Assert.Equal((1, true), (timer.TimeLeftNormalized.Current, timer.TimerActive.Current));
        stop.Finish();
        test.Step(40, .3);
        Assert.False(timer.TimerActive.Current);
        timer.RequestHoldTimerActiveLens();
        timer.JumpToTime(0);
        Assert.True(timer.TimerActive.Current);
    }
}
