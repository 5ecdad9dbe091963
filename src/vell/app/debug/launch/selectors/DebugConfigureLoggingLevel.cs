namespace Vell.App.Debug;

/// <summary>Chooses how severe an entry has to be to get into the log. The choice of the last launch takes effect at once.</summary>
public sealed class DebugConfigureLoggingLevel : DebugSelector<DebugConfiguredLogType>
{
    protected override string Key => "debug_logging_level";
    protected override DebugConfiguredLogType Initial => Snitch.LogType == null ? DebugConfiguredLogType.None : DebugConfiguredLogType.Log;

    protected override void Created()
    {
        base.Created();
        Apply(Value);
    }

    protected override void Apply(DebugConfiguredLogType value) => Snitch.SetLoggingLevel(value.ToNullableLogType());
}
