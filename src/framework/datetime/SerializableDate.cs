using Vantrel.DateAndTime;

namespace Vantrel.Online.Availability;

/// <summary>An authored calendar day. The default is today.</summary>
public sealed class SerializableDate : IAfterValuesSet
{
    // A value of 0 means that today's value is used. The day is limited only after loading, because its maximum depends on the month.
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

    public void AfterValuesSet() => EnsureValidValues();

    /// <summary>Replaces missing values with those of today's date, and limits the day to the length of its month.</summary>
    public void EnsureValidValues()
    {
        var today = Today;
        if (_year == 0) _year = today.Year;
        if (_month == 0) _month = today.Month;
        if (_day == 0) _day = today.Day;
        _day = Math.Min(_day, DateTime.DaysInMonth(_year, _month));
    }

    static int Check(int value, int maximum) => value >= 0 && value <= maximum ? value : throw new FormatException($"must be at {(value < 0 ? "least 0" : $"most {maximum}")}, not {value}");
}
