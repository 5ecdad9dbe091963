using System.Globalization;
using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Framework.Presentation;

/// <summary>
/// Three wheels to pick a date in the past, in the order of the player's language. They begin with today, which isn't in the past, so the player
/// has to turn them.
/// </summary>
public sealed class DatePicker : VantrelInitializableBehaviour
{
    /// <summary>The number of years on the wheel, of which the current one is the last.</summary>
    const int yearSlots = 116;
    const string MenuCategory = nameof(LocalizedTextCategory.menu);

    /// <summary>
    /// The total width of the wheels, which is divided in proportion to the length of their texts. Short texts count as
    /// <see cref="ShortestName"/>.
    /// </summary>
    const float Width = 1014;
    const int ShortestName = 5;

    [Inject("month")] readonly PickerWheel monthAgent = null!;
    [Inject("day")] readonly PickerWheel dayAgent = null!;
    [Inject("year")] readonly PickerWheel yearAgent = null!;
    [Inject] readonly CultureCodeService cultureCodes = null!;
    [Inject] readonly PickerLabel.Pool labelPool = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly ITimeService timeService = null!;

    readonly DiscernibleStruct<DateTime> pickedDate = new();
    readonly DiscernibleStruct<bool> validDate = new(false);
    readonly List<PickerLabel> activeDays = [];

    /// <summary>The row of the day that the player has chosen. In a shorter month, the wheel stands on the last day instead.</summary>
    int chosenDayRow;
    int firstYear;
    bool isListening;

    /// <summary>A date without a time zone.</summary>
    public IDiscernibleValue<DateTime> PickedDate => pickedDate;

    /// <summary>Whether the picked date is before today.</summary>
    public IDiscernibleValue<bool> ValidDate => validDate;

    DateTime Today => timeService.CurrentGlobalUTCDateTime.Date;
    int PickedYear => firstYear + yearAgent.Row;
    int PickedMonth => monthAgent.Row + 1;

    protected override void Initialized()
    {
        base.Initialized();
        pickedDate.UpdateValue(Today);
        firstYear = Today.Year - yearSlots + 1;
        // .NET lists 13 months. The last name is empty in calendars with 12.
        string[] months = [.. cultureCodes.CultureCode.DateTimeFormat.MonthGenitiveNames.Where(name => name.Length > 0)];
        SetRows(monthAgent, months.Length);
        SetRows(yearAgent, yearSlots);
        foreach (string month in months) AddRow(monthAgent, month);
        for (int i = 0; i < yearSlots; i++) AddRow(yearAgent, GetNumber("time_year_solo", "[#year]", firstYear + i));
        yearAgent.PaginationController.SetActiveRow(yearSlots - 1);
        monthAgent.PaginationController.SetActiveRow(Today.Month - 1);
        BuildDays();
        dayAgent.PaginationController.SetActiveRow(chosenDayRow = Today.Day - 1);
        ArrangeColumns(months.Max(month => month.Length));
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        monthAgent.PaginationController.ActiveRow.OnValueChanged += MonthChanged;
        yearAgent.PaginationController.ActiveRow.OnValueChanged += MonthChanged;
        dayAgent.PaginationController.ActiveRow.OnValueChanged += DayChanged;
        isListening = true;
    }

    protected override void Deactivated()
    {
        if (!isListening) return;
        monthAgent.PaginationController.ActiveRow.OnValueChanged -= MonthChanged;
        yearAgent.PaginationController.ActiveRow.OnValueChanged -= MonthChanged;
        dayAgent.PaginationController.ActiveRow.OnValueChanged -= DayChanged;
        isListening = false;
    }

    void MonthChanged()
    {
        int row = chosenDayRow;
        BuildDays();
        dayAgent.PaginationController.SetActiveRow(Math.Min(row, activeDays.Count - 1));
        // The wheel may have moved to another day, which the player hasn't chosen.
        chosenDayRow = row;
        PickDate();
    }

    void DayChanged()
    {
        chosenDayRow = dayAgent.Row;
        PickDate();
    }

    void PickDate()
    {
        pickedDate.UpdateValue(new(PickedYear, PickedMonth, dayAgent.Row + 1));
        validDate.UpdateValue(pickedDate.Current < Today);
    }

    void BuildDays()
    {
        int days = DateTime.DaysInMonth(PickedYear, PickedMonth);
        while (activeDays.Count > days)
        {
            labelPool.Despawn(activeDays[^1]);
            activeDays.RemoveAt(activeDays.Count - 1);
        }
        SetRows(dayAgent, days);
        while (activeDays.Count < days) activeDays.Add(AddRow(dayAgent, GetNumber("time_day_solo", "[#day]", activeDays.Count + 1)));
    }

    void ArrangeColumns(int longestMonth)
    {
        int longestDay = Math.Max(ShortestName, activeDays.Max(day => day.text.Text.Length));
        int longestYear = Math.Max(ShortestName, GetNumber("time_year_solo", "[#year]", firstYear).Length);
        longestMonth = Math.Max(ShortestName, longestMonth);
        float widthPerLetter = Width / (longestDay + longestMonth + longestYear);
        int columnIndex = 0;
        foreach (var part in cultureCodes.GetLongDateFormat())
        {
            var (wheel, length) = part switch
            {
                DateFormatOptions.DAY => (dayAgent, longestDay),
                DateFormatOptions.MONTH => (monthAgent, longestMonth),
                _ => (yearAgent, longestYear),
            };
            var column = wheel.PaginationController.Transform.Parent!;
            column.SiblingIndex = columnIndex++;
            column.Object.Get<LayoutElement>()!.PreferredWidth = widthPerLetter * length;
        }
    }

    string GetNumber(string key, string placeholder, int number) =>
        localizationHelper.GetLocalizedString(key, MenuCategory).Replace(placeholder, number.ToString(CultureInfo.InvariantCulture));

    PickerLabel AddRow(PickerWheel wheel, string text)
    {
        var label = labelPool.Spawn(text);
        label.Transform.SetParent(wheel.ContentPanel, keepWorldPlace: false);
        return label;
    }

    static void SetRows(PickerWheel wheel, int count) => wheel.PaginationController.Reconfigure(new(rows: count));
}
