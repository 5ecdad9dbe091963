namespace Vell.Arena;

/// <summary>
/// Runs a random one of several sequences, or none. If the weights add up to less than 1, they are probabilities, and the rest is the chance of none.
/// If a vault is the only weight, its sequence runs if the vault holds a point.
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
        float draw = World.Random.Value * Math.Max(1, sum), sumSoFar = 0;
        SceneObject? last = null;
        foreach (var datum in Sequences)
        {
            if (datum.CurrentWeight <= 0) continue;
            sumSoFar += datum.CurrentWeight;
            if (sumSoFar >= draw) return datum.Sequence;
            last = datum.Sequence;
        }
        // Due to rounding errors, the highest draw may lie beyond the sum.
        return sum >= 1 ? last : null;
    }
}
