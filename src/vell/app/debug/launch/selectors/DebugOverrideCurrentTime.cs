namespace Vell.App.Debug;

/// <summary>The time at which the game believes to begin.</summary>
public sealed class DebugOverrideCurrentTime : Component
{
    /// <summary>Null: now.</summary>
    public DateTime? TimeOverride => Object.GetInChildren<TimePicker>() is { IsSetToNow: false } picker
        ? DateTime.SpecifyKind(picker.PickedTime.Current, DateTimeKind.Utc) : null;
}
