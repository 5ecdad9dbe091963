namespace Vell.App.Debug;

/// <summary>Chooses whether the game begins as usual or with a battle.</summary>
public sealed class DebugSelectFlow : DebugSelector<FlowConfiguration>
{
    public FlowConfiguration? FlowOverride => Value == FlowConfiguration.Default ? null : Value;
}
