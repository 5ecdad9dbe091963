namespace Vell.App.Debug;

/// <summary>Where the game begins.</summary>
public sealed class DebugSelectFlow : DebugSelector<FlowConfiguration>
{
    public FlowConfiguration? FlowOverride => Value == FlowConfiguration.Default ? null : Value;
}
