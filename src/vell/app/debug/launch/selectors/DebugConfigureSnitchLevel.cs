namespace Vell.App.Debug;

/// <summary>Chooses whether the game's own messages reach the log.</summary>
public sealed class DebugConfigureSnitchLevel : DebugSelector<SnitchLevel>
{
    protected override string Key => "debug_snitch_level";
    protected override SnitchLevel Initial => Snitch.SnitchLevel;

    protected override void Apply(SnitchLevel value) => Snitch.SetSnitchLevel(value);
}
