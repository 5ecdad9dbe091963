namespace Vell.Framework.Presentation;

public interface IYearAndDayPicker
{
    /// <summary>The player has chosen a day.</summary>
    event Action<DateTime>? OnYearAndDayChanged;

    /// <summary>Shows a day without reporting it.</summary>
    void UpdateYearAndDay(DateTime yearAndDay);
}
