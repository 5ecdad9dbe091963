/*
 * Checks how a Meter limits its value and which changes it reports. Create makes a full meter and
 * records its events in the shared list "changes", so that a test can compare the final value with
 * the amounts reported on the way. Several tests request a hold, which alters how the meter treats
 * changes until Finish is called on it.
 */
namespace Vell.Tests.Model;

public class MeterTests
{
    /// <summary>
    /// Gains are positive and losses negative, in the order in which they were reported.
    /// </summary>
    readonly List<int> changes = [];

    [Fact]
    public void A_meter_stays_between_empty_and_full_and_reports_only_the_applied_amounts()
    {
        var meter = Create();
        meter.RemoveValue(30);
        Assert.Equal((70, .7f, 30), (meter.CurrentValue.Current, meter.PercentageValue.Current, meter.MissingValue));
        // Only 30 points are missing.
        meter.AddValue(50);
        meter.RemoveValue(500);
        Assert.Equal(0, meter.CurrentValue.Current);
        // Of the 50 points added only 30 fitted in, and of the 500 removed only 100 were there.
        Assert.Equal([-30, 30, -100], changes);
    }

    [Fact]
    public void A_meter_that_can_be_overcharged_goes_beyond_full_by_adding_but_not_by_setting()
    {
        var meter = Create(canOvercharge: true);
        meter.AddValue(20);
        Assert.Equal((120, 1.2f), (meter.CurrentValue.Current, meter.PercentageValue.Current));
        // Setting is limited to 100 even here. It also reports no added or removed amount, so the
        // list keeps only the 20.
        meter.SetValue(150);
        Assert.Equal(100, meter.CurrentValue.Current);
        Assert.Equal([20], changes);
    }

    [Fact]
    public void Meter_changes_that_are_held_back_are_applied_and_reported_as_one()
    {
        var meter = Create();
        var hold = meter.RequestStopAutoApply();
        var secondHold = meter.RequestStopAutoApply();
        meter.RemoveValue(15);
        meter.AddValue(5);
        hold.Finish();
        // The second hold is still open, so nothing is applied yet. Each hold must be finished.
        Assert.Equal(100, meter.CurrentValue.Current);
        secondHold.Finish();
        Assert.Equal(90, meter.CurrentValue.Current);
        // The held changes are summed up: -15 + 5 = -10.
        Assert.Equal([-10], changes);
    }

    [Fact]
    public void A_frozen_meter_keeps_its_value_but_still_reports_the_change()
    {
        var meter = Create();
        var hold = meter.RequestFreezeValue();
        meter.RemoveValue(10);
        Assert.Equal(100, meter.CurrentValue.Current);
        // Unlike a held-back change, the loss isn't made up for when the freeze ends.
        hold.Finish();
        Assert.Equal(100, meter.CurrentValue.Current);
        Assert.Equal([-10], changes);
    }

    [Theory]
    [InlineData(0, 25, 50)]
    [InlineData(30, 55, 80)]    // the percentages are added to the minimum
    public void A_minimum_percentage_limits_losses_and_raises_a_lower_meter_without_reporting_a_change(int minimum, int limitedValue, int raisedValue)
    {
        var meter = Create(minimum);
        meter.SetValue(minimum + 40);
        // The floor is the minimum plus 25 points. With a minimum of 30, the loss would take the
        // meter from 70 to 40, but it stops at 55.
        var hold = meter.RequestMinimumDepletionPercent(.25f);
        meter.RemoveValue(30);
        Assert.Equal(limitedValue, meter.CurrentValue.Current);
        // The higher floor lifts the meter to the minimum plus 50, and the meter stays there after
        // the request has finished.
        meter.RequestMinimumDepletionPercent(.5f).Finish();
        Assert.Equal(raisedValue, meter.CurrentValue.Current);
        // If the minimum percentage decides the value, no change is reported, although part of the loss was applied.
        Assert.Empty(changes);
        // With both requests finished, only the meter's own minimum limits the loss.
        hold.Finish();
        meter.RemoveValue(100);
        Assert.Equal(minimum, meter.CurrentValue.Current);
    }

    [Fact]
    public void A_meter_reports_its_percentage_first_then_its_value_and_then_the_removed_amount()
    {
        var meter = Create();
        var events = new List<string>();
        // The handlers are attached in the reverse of the expected order, so the order of the
        // events can only come from the meter.
        meter.OnMeterRemoved += _ => events.Add("removed");
        meter.CurrentValue.OnValueChanged += () => events.Add("value");
        meter.PercentageValue.OnValueChanged += () => events.Add("percentage");
        meter.RemoveValue(1);
        Assert.Equal(["percentage", "value", "removed"], events);
    }

    [Fact]
    public void Changing_a_meter_from_its_own_event_handler_does_not_repeat_the_first_change()
    {
        var meter = Create();
        // The condition keeps the handler from reacting to its own change: the event at 75 does
        // nothing. If the outer removal were applied again afterwards, the result would be lower
        // than 75.
        meter.CurrentValue.OnValueChanged += () => { if (meter.CurrentValue.Current == 70) meter.AddValue(5); };
        meter.RemoveValue(30);
        Assert.Equal(75, meter.CurrentValue.Current);
    }

    /// <summary>Creates a full meter of 100 points.</summary>
    Meter Create(int minimum = 0, bool canOvercharge = false)
    {
        var meter = new Meter.Factory().Create(wholeValue: 100, minimum, canOvercharge);
        meter.OnMeterAdded += changes.Add;
        // Removed amounts arrive as positive numbers, so the sign is turned to tell them from
        // gains.
        meter.OnMeterRemoved += amount => changes.Add(-amount);
        return meter;
    }
}
