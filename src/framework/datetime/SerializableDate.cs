using Vantrel.DateAndTime;

namespace Vantrel.Online.Availability;

/// <summary>An authored calendar day; a new one is today.</summary>
public sealed class SerializableDate : IAfterLoading
{
    // What is 0 is today's.
    [Authored] int _month { get; set => field = Check(value, 12); }
    [Authored] int _day { get; set => field = Check(value, int.MaxValue); }
    [Authored] int _year { get; set => field = Check(value, DateTime.MaxValue.Year); }

    public SerializableDate() : this(Today) { }

    public SerializableDate(DateTime date) => SetFromDateTime(date);

    public SerializableDate(Month month, int day, int year) => (Month, Day, Year) = (month, day, year);

    public Month Month
    {
        get => (Month)(_month - 1);
        set => _month = (int)value + 1;
    }

    public int Day
    {
        get => _day;
        set => _day = Math.Clamp(value, 1, 31);
    }

    public int Year
    {
        get => _year;
        set => _year = value;
    }

    static DateTime Today => World.HasCurrent ? World.Current.Time.Clock.GetLocalNow().Date : DateTime.Today;

    public DateTime ToDateTime() => new(_year, _month, _day);

    public void SetFromDateTime(DateTime date) => (_year, _month, Day) = (date.Year, date.Month, date.Day);

    public void AfterLoading() => EnsureValidValues();

    /// <summary>Fills what was left out from today's date and moves a day beyond the end of its month back into it.</summary>
    public void EnsureValidValues()
    {
        var today = Today;
        if (_year == 0) _year = today.Year;
        if (_month == 0) _month = today.Month;
        if (_day == 0) _day = today.Day;
        _day = Math.Min(_day, DateTime.DaysInMonth(_year, _month));
    }

    static int Check(int value, int most) => value >= 0 && value <= most ? value : throw new FormatException($"{value} is in no calendar");
}
