namespace Vell.Framework.Presentation;

public interface IYearAndDayPicker
{
    /// <summary>Raised when the player has picked a day.</summary>
    event Action<DateTime>? OnYearAndDayChanged;

    /// <summary>Shows a day without raising <see cref="OnYearAndDayChanged"/>.</summary>
    void UpdateYearAndDay(DateTime yearAndDay);
}
