namespace Vell.Framework.Presentation;

/// <summary>Lets the player pick a date, such as with a calendar.</summary>
public interface IYearAndDayPicker
{
    /// <summary>Raised when the player has picked a day.</summary>
    event Action<DateTime>? OnYearAndDayChanged;

    /// <summary>Shows a day without raising <see cref="OnYearAndDayChanged"/>.</summary>
    void UpdateYearAndDay(DateTime yearAndDay);
}
