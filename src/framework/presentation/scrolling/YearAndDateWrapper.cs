/*
 * Passes dates both ways between a calendar and its user, and initializes itself before the first
 * update, because the calendar is only looked up in Initialized.
 */
using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Lets the player pick a date with the calendar below its object.</summary>
public sealed class YearAndDateWrapper : VantrelInitializableBehaviour, IYearAndDayPicker
{
    CalendarPicker picker = null!;

    public event Action<DateTime>? OnYearAndDayChanged;

    public void UpdateYearAndDay(DateTime yearAndDay)
    {
        Initialize();
        // The time of day is dropped, so going from 10:00 to 10:01 on one date leaves the
        // selection alone, even with an update every frame.
        if (picker.SelectedDate != yearAndDay.Date) picker.SelectedDate = yearAndDay.Date;
    }

    protected override void Initialized()
    {
        base.Initialized();
        picker = GetInChildren<CalendarPicker>(includeInactive: true) ?? throw new InvalidOperationException($"{this} needs a CalendarPicker on the same object or below it");
        picker.SelectedDate = World.Time.UtcNow.Date;
        picker.OnSelected += day => OnYearAndDayChanged?.Invoke(day);
    }
}
