namespace Vell.Arena;

/// <summary>Moves the aliens of the bound battle line. Clips that ease in or out have less weight.</summary>
public sealed class BattleLinePositionTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, BattleLinePositionMixerBehaviour> mixers = [];

    protected override void Began(TimelineDirector director, object? bound) => mixers[director] = new();

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (bound is TorkBattleLine battleLine) mixers[director].ProcessFrame(battleLine, inputs);
    }

    protected override void Ended(TimelineDirector director, object? bound)
    {
        if (mixers.Remove(director, out var mixer)) mixer.ClearLenses();
    }
}
