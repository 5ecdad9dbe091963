namespace Vell.App.Debug;

/// <summary>The least severe type of entry that a tester wants in the log, or <see cref="None"/> to turn the log off.</summary>
public enum DebugConfiguredLogType
{
    Error = LogType.Error,
    Assert = LogType.Assert,
    Warning = LogType.Warning,
    Log = LogType.Log,
    Exception = LogType.Exception,
    None,
}

public static class ConfiguredLogTypeExtensions
{
    public static LogType? ToNullableLogType(this DebugConfiguredLogType t) => t switch
    {
        DebugConfiguredLogType.None => null,
        >= DebugConfiguredLogType.Error and < DebugConfiguredLogType.None => (LogType)t,
        _ => throw new ArgumentOutOfRangeException(nameof(t)),
    };

    public static DebugConfiguredLogType ToDebugConfiguredLogType(this LogType? t) => t switch
    {
        null => DebugConfiguredLogType.None,
        >= LogType.Error and <= LogType.Exception => (DebugConfiguredLogType)t,
        _ => throw new ArgumentOutOfRangeException(nameof(t)),
    };
}
