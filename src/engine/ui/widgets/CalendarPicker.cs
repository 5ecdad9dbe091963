using System.Globalization;

namespace Vell.Engine;

/// <summary>Shows a month at a time and lets the player choose a day. Its weeks begin as the culture wants.</summary>
public sealed class CalendarPicker : Component
{
    DateTime? selectedDate;
    DateTime month;

    [Authored] public Label Title = null!;
    [Authored] public Button Previous = null!;
    [Authored] public Button Next = null!;

    /// <summary>Six weeks, each with a label.</summary>
    [Authored] public List<Button> Days = [];

    /// <summary>Lies on the chosen day.</summary>
    [Authored] public UIRect? Mark;

    /// <summary>The player has chosen a day; what code sets is not reported.</summary>
    public event Action<DateTime>? OnSelected;

    /// <summary>Setting it shows its month.</summary>
    public DateTime? SelectedDate
    {
        get => selectedDate;
        set
        {
            selectedDate = value?.Date;
            ShowMonth(selectedDate ?? month);
        }
    }

    DateTime FirstDay
    {
        get
        {
            int before = (month.DayOfWeek - CultureInfo.CurrentCulture.DateTimeFormat.FirstDayOfWeek + 7) % 7;
            return month.AddDays(-before);
        }
    }

    protected override void Created()
    {
        Previous.OnClick += () => ShowMonth(month.AddMonths(-1));
        Next.OnClick += () => ShowMonth(month.AddMonths(1));
        for (int i = 0; i < Days.Count; i++)
        {
            int index = i;
            Days[i].OnClick += () => Choose(FirstDay.AddDays(index));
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
        // A year's room on both sides, so that the first and last weeks have dates too.
        month = new(Math.Clamp(day.Year, 2, 9998), day.Month, 1, 0, 0, 0, DateTimeKind.Utc);
        Title.Text = month.ToString("Y", World.Typography.Culture);
        Mark?.Object.SetActive(false);
        for (int i = 0; i < Days.Count; i++)
        {
            var shown = FirstDay.AddDays(i);
            Days[i].Object.SetActive(shown.Month == month.Month);
            if (Days[i].GetInChildren<Label>(includeInactive: true) is { } label) label.Text = $"{shown.Day}";
            if (shown != selectedDate || shown.Month != month.Month || Mark == null) continue;
            Mark.Object.SetActive(true);
            Mark.Position = Days[i].Transform.Position;
        }
    }
}
