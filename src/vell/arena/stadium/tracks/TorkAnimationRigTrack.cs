using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>How lively a model is during a clip: how fast it spins and how strongly it glows. 1 is the normal value.</summary>
public sealed record TorkAnimationRigBehaviour(float rotationRate);

/// <summary>Makes a model livelier or calmer: the bound one, or else the one on the timeline's own object.</summary>
public sealed class TorkAnimationRigTrack(string name) : TimelineTrack(name)
{
    readonly Dictionary<TimelineDirector, IMutableDestructibleLens<float>> lenses = [];

    protected override void Began(TimelineDirector director, object? bound)
    {
        if ((bound as TorkAnimationRig ?? director.Get<TorkAnimationRig>()) is { } rig) lenses[director] = rig.CreateRotationRateLens();
    }

    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs)
    {
        if (!lenses.TryGetValue(director, out var lens)) return;
        float rate = 1;
        foreach (var input in inputs) rate += input.Weight * (((TorkAnimationRigBehaviour)input.Clip.Data!).rotationRate - 1);
        lens.SetData(rate);
    }

    protected override void Ended(TimelineDirector director, object? bound)
    {
        if (lenses.Remove(director, out var lens)) lens.Finish();
    }
}
