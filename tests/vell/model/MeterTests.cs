namespace Vell.Tests.Model;

public class MeterTests
{
    readonly List<int> changes = [];

    [Fact]
    public void Only_what_fits_is_added_or_removed()
    {
        var meter = Create();
        meter.RemoveValue(30);
        Assert.Equal((70, .7f, 30), (meter.CurrentValue.Current, meter.PercentageValue.Current, meter.MissingValue));
        meter.AddValue(50);
        meter.RemoveValue(500);
        Assert.Equal(0, meter.CurrentValue.Current);
        Assert.Equal([-30, 30, -100], changes);
    }

    [Fact]
    public void An_overcharged_meter_goes_beyond_full()
    {
        var meter = Create(canOvercharge: true);
        meter.AddValue(20);
        Assert.Equal((120, 1.2f), (meter.CurrentValue.Current, meter.PercentageValue.Current));
        meter.SetValue(150);
        Assert.Equal(100, meter.CurrentValue.Current);
        Assert.Equal([20], changes);
    }

    [Fact]
    public void Held_back_changes_count_as_one()
    {
        var meter = Create();
        var hold = meter.RequestStopAutoApply();
        var another = meter.RequestStopAutoApply();
        meter.RemoveValue(15);
        meter.AddValue(5);
        hold.Finish();
        Assert.Equal(100, meter.CurrentValue.Current);
        another.Finish();
        Assert.Equal(90, meter.CurrentValue.Current);
        Assert.Equal([-10], changes);
    }

    [Fact]
    public void A_frozen_meter_still_tells_what_hit_it()
    {
        var meter = Create();
        var hold = meter.RequestFreezeValue();
        meter.RemoveValue(10);
        Assert.Equal(100, meter.CurrentValue.Current);
        hold.Finish();
        Assert.Equal(100, meter.CurrentValue.Current);
        Assert.Equal([-10], changes);
    }

    [Theory]
    [InlineData(0, 25, 50)]
    [InlineData(30, 55, 80)]    // the floors lie above the minimum
    public void A_floor_stops_losses_silently(int minimum, int kept, int raised)
    {
        var meter = Create(minimum);
        meter.SetValue(minimum + 40);
        var hold = meter.RequestMinimumDepletionPercent(.25f);
        meter.RemoveValue(30);
        Assert.Equal(kept, meter.CurrentValue.Current);
        meter.RequestMinimumDepletionPercent(.5f).Finish();
        Assert.Equal(raised, meter.CurrentValue.Current);
        Assert.Empty(changes);
        hold.Finish();
        meter.RemoveValue(100);
        Assert.Equal(minimum, meter.CurrentValue.Current);
    }

    [Fact]
    public void Percentages_come_first_and_amounts_last()
    {
        var meter = Create();
        var heard = new List<string>();
        meter.OnMeterRemoved += _ => heard.Add("removed");
        meter.CurrentValue.OnValueChanged += () => heard.Add("value");
        meter.PercentageValue.OnValueChanged += () => heard.Add("percentage");
        meter.RemoveValue(1);
        Assert.Equal(["percentage", "value", "removed"], heard);
    }

    [Fact]
    public void Whoever_answers_a_change_with_another_does_not_repeat_the_first()
    {
        var meter = Create();
        meter.CurrentValue.OnValueChanged += () => { if (meter.CurrentValue.Current == 70) meter.AddValue(5); };
        meter.RemoveValue(30);
        Assert.Equal(75, meter.CurrentValue.Current);
    }

    Meter Create(int minimum = 0, bool canOvercharge = false)
    {
        var meter = new Meter.Factory().Create(100, minimum, canOvercharge);
        meter.OnMeterAdded += changes.Add;
        meter.OnMeterRemoved += amount => changes.Add(-amount);
        return meter;
    }
}
