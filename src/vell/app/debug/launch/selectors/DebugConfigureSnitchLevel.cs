namespace Vell.App.Debug;

/// <summary>Chooses whether calls to <see cref="Snitch"/> reach the log. The choice of the last launch is shown, but has no effect until it is chosen again.</summary>
public sealed class DebugConfigureSnitchLevel : DebugSelector<SnitchLevel>
{
    protected override string Key => "debug_snitch_level";
    protected override SnitchLevel Initial => Snitch.SnitchLevel;

    protected override string Describe(SnitchLevel value) => value == SnitchLevel.LooseLips ? "Shown" : "Hidden";
    protected override void Apply(SnitchLevel value) => Snitch.SetSnitchLevel(value);
}
