namespace Vell.Arena;

/// <summary>
/// Runs one of several sequences, or none. Weights that add up to less than 1 are chances, and the rest is the chance that nothing happens.
/// With a single vault as weight it asks whether the vault holds a point.
/// </summary>
public sealed class ResponderRunRandomSequence : Component, IQueueSegmentCreator
{
    public struct RandomSequenceDatum
    {
        public ScaleModeDatum.WeightTypes WeightType;
        public float Weight;
        public CVXPointVault? PointVaultWeight;
        public SceneObject? Sequence;

        public readonly float CurrentWeight => WeightType == ScaleModeDatum.WeightTypes.FLOAT
            ? Weight
            : (float)PointVaultWeight!.PointVault.TotalCount.Current;
    }

    [Inject] readonly ActionResponseSceneObjectFactory segmentHelper = null!;
    [InjectOptional] readonly QueueSegmentVisual? visual;

    [Authored] public List<RandomSequenceDatum> Sequences = [];
    [Authored] public BaseDispatcher? onNoSeqeunceTriggered;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras)
    {
        if (Choose() is { } sequence) return segmentHelper.CreateQueueSegment(sequence, extras, visual.ToPayload(), concurrently: false);
        if (onNoSeqeunceTriggered.IsAlive()) onNoSeqeunceTriggered.Dispatch();
        return new EmptySegment(QueueSegmentInfo.Default);
    }

    SceneObject? Choose()
    {
        float sum = Sequences.Sum(static datum => Math.Max(0, datum.CurrentWeight));
        if (sum <= 0) return null;
        float draw = World.Random.Value * Math.Max(1, sum), passed = 0;
        SceneObject? last = null;
        foreach (var datum in Sequences)
        {
            if (datum.CurrentWeight <= 0) continue;
            passed += datum.CurrentWeight;
            if (passed >= draw) return datum.Sequence;
            last = datum.Sequence;
        }
        // The highest draw may lie beyond the sum by an error of rounding.
        return sum >= 1 ? last : null;
    }
}
