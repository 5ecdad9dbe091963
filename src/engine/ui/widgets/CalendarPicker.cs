using System.Globalization;

namespace Vell.Engine;

/// <summary>
/// A calendar that shows one month at a time and lets the player choose a day. The weeks begin as is usual in the system's region, while the
/// month's name is in the game's language.
/// </summary>
public sealed class CalendarPicker : Component
{
    DateTime? selectedDate;
    DateTime month;

    [Authored] public Label Title = null!;
    [Authored] public Button Previous = null!;
    [Authored] public Button Next = null!;

    /// <summary>The buttons for the days of six weeks, each with a label.</summary>
    [Authored] public List<Button> Days = [];

    /// <summary>Moved to the chosen day.</summary>
    [Authored] public UIRect? Mark;

    /// <summary>Raised when the player has chosen a day, but not when code has set one.</summary>
    public event Action<DateTime>? OnSelected;

    /// <summary>Setting it also shows its month.</summary>
    public DateTime? SelectedDate
    {
        get => selectedDate;
        set
        {
            selectedDate = value?.Date;
            ShowMonth(selectedDate ?? month);
        }
    }

    /// <summary>The first day of the week in which the month begins. The first button stands for it.</summary>
    DateTime FirstShownDay
    {
        get
        {
            int daysBefore = (month.DayOfWeek - CultureInfo.CurrentCulture.DateTimeFormat.FirstDayOfWeek + 7) % 7;
            return month.AddDays(-daysBefore);
        }
    }

    protected override void Created()
    {
        Previous.OnClick += () => ShowMonth(month.AddMonths(-1));
        Next.OnClick += () => ShowMonth(month.AddMonths(1));
        for (int i = 0; i < Days.Count; i++)
        {
            int index = i;
            Days[i].OnClick += () => Choose(FirstShownDay.AddDays(index));
        }
        ShowMonth(selectedDate ?? World.Time.UtcNow);
    }

    void Choose(DateTime day)
    {
        SelectedDate = day;
        OnSelected?.Invoke(day);
    }

    void ShowMonth(DateTime day)
    {
        // Keeps a year's distance from the limits of dates, so that the days before and after the month are valid, too.
        month = new(Math.Clamp(day.Year, 2, 9998), day.Month, 1, 0, 0, 0, DateTimeKind.Utc);
        Title.Text = month.ToString("Y", World.Typography.Culture);
        Mark?.Object.SetActive(false);
        for (int i = 0; i < Days.Count; i++)
        {
            var date = FirstShownDay.AddDays(i);
            Days[i].Object.SetActive(date.Month == month.Month);
            if (Days[i].GetInChildren<Label>(includeInactive: true) is { } label) label.Text = $"{date.Day}";
            if (date != selectedDate || date.Month != month.Month || Mark == null) continue;
            Mark.Object.SetActive(true);
            Mark.Position = Days[i].Transform.Position;
        }
    }
}
