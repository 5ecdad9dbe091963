namespace Vell.App.Debug;

/// <summary>Chooses the date and time that the game takes for the present when it starts.</summary>
public sealed class DebugOverrideCurrentTime : Component
{
    /// <summary>Null for the real time.</summary>
    public DateTime? TimeOverride => Object.GetInChildren<TimePicker>() is { IsSetToNow: false } picker
        ? DateTime.SpecifyKind(picker.PickedTime.Current, DateTimeKind.Utc) : null;
}
