/*
 * Keeps one time in step between three wheels, a calendar and the clock. Frames, wheel turns,
 * drags, picked dates and the button all end in UpdateTime. IsSetToNow decides which way the data
 * flows there: while it is true, the clock drives the wheels and the calendar; once it is false,
 * the wheel rows and the picked date make up the time. The flag isUpdating tells the picker's own
 * wheel turns from the player's.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>
/// Three wheels and a calendar to pick a date and time in UTC. It shows the current time until the player changes it, and again after a click on
/// its button.
/// </summary>
public sealed class TimePicker : VantrelInitializableBehaviour
{
    [Inject] readonly Button SetToNowButton = null!;
    [Inject("hour")] readonly PickerWheel hourAgent = null!;
    [Inject("minute")] readonly PickerWheel minuteAgent = null!;
    [Inject("second")] readonly PickerWheel secondAgent = null!;
    [Inject] readonly PickerLabel.Pool labelPool = null!;
    [Inject] readonly IYearAndDayPicker yearAndDayPicker = null!;

    readonly DiscernibleStruct<DateTime> widgetTime = new();
    readonly DiscernibleWrapperWithDefault<DateTime> pickedTime = new(default);
    DateTime? pickedDate;
    bool isListening, isUpdating;

    public bool IsSetToNow { get; private set; }

    public IDiscernibleValue<DateTime> PickedTime
    {
        get
        {
            Initialize();
            return pickedTime;
        }
    }

    /// <summary>
    /// Built on first use, since the injected wheels aren't available yet when field initializers
    /// run.
    /// </summary>
    PickerWheel[] Wheels => field ??= [hourAgent, minuteAgent, secondAgent];

    public void SetToNow()
    {
        Initialize();
        (IsSetToNow, pickedDate) = (true, null);
        UpdateTime();
    }

    protected override void Initialized()
    {
        base.Initialized();
        IsSetToNow = true;
        pickedTime.DefaultValue = World.Time.UtcNow;
        AddRows(hourAgent, 24);
        AddRows(minuteAgent, 60);
        AddRows(secondAgent, 60);
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        UpdateTime();
        foreach (var wheel in Wheels)
        {
            wheel.ScrollAgent.IsDragging.OnValueChanged += UpdateTime;
            wheel.PaginationController.ActiveRow.OnValueChanged += WheelTurned;
        }
        yearAndDayPicker.OnYearAndDayChanged += PickDate;
        SetToNowButton.OnClick += SetToNow;
        isListening = true;
    }

    protected override void Deactivated()
    {
        if (!isListening) return;
        foreach (var wheel in Wheels)
        {
            wheel.ScrollAgent.IsDragging.OnValueChanged -= UpdateTime;
            wheel.PaginationController.ActiveRow.OnValueChanged -= WheelTurned;
        }
        yearAndDayPicker.OnYearAndDayChanged -= PickDate;
        SetToNowButton.OnClick -= SetToNow;
        isListening = false;
    }

    protected override void Frame()
    {
        // This must come before UpdateTime, which reads the current time from the default value.
        pickedTime.DefaultValue = World.Time.UtcNow;
        UpdateTime();
    }

    void AddRows(PickerWheel wheel, int count)
    {
        wheel.PaginationController.Reconfigure(new(rows: count));
        // Labels are added in row order from 0, so a row index serves directly as hours, minutes
        // or seconds: row 7 gets the label 7.
        for (int i = 0; i < count; i++) labelPool.Spawn($"{i}").Transform.SetParent(wheel.ContentPanel, keepWorldPlace: false);
    }

    void PickDate(DateTime date)
    {
        (IsSetToNow, pickedDate) = (false, date.Date);
        UpdateTime();
    }

    /// <summary>The wheels are also turned by the clock. In all other cases, the player has picked another time.</summary>
    void WheelTurned()
    {
        if (isUpdating) return;
        IsSetToNow = false;
        UpdateTime();
    }

    void UpdateTime()
    {
        if (isUpdating) return;
        isUpdating = true;
        // A drag stops the picker from following the clock, even before a row changes. This can
        // only clear the flag, so SetToNow has no lasting effect while a wheel is held.
        foreach (var wheel in Wheels) IsSetToNow &= !wheel.ScrollAgent.IsDragging.Current;
        // Without a picked date, today's UTC date applies: rows 9, 30 and 15 give today at
        // 09:30:15.
        widgetTime.UpdateValue((pickedDate ?? World.Time.UtcNow.Date) + new TimeSpan(hourAgent.Row, minuteAgent.Row, secondAgent.Row));
        // With null, the default value applies, which is the current time.
        pickedTime.UpdateWrappedObservable(IsSetToNow ? null : widgetTime);

        var time = pickedTime.Current;
        yearAndDayPicker.UpdateYearAndDay(time);
        // For a picked time, these calls set the rows to the time just composed from them. When
        // following the clock, they turn the wheels, and WheelTurned ignores that because
        // isUpdating is still true.
        hourAgent.PaginationController.SetActiveRow(time.Hour);
        minuteAgent.PaginationController.SetActiveRow(time.Minute);
        secondAgent.PaginationController.SetActiveRow(time.Second);
        SetToNowButton.Interactable = !IsSetToNow;
        isUpdating = false;
    }
}
