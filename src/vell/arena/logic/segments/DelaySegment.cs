using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Lets game time pass. Once stopped, it waits the whole time again.</summary>
public sealed class DelaySegment(Component host, float durationSeconds, QueueSegmentInfo info) : BaseSegment(info)
{
    readonly Deferred isFinished = new();
    Routine? runningWait;

    public override string SegmentName => $"Delay for {durationSeconds} seconds";
    public override IPromise SegmentFinished => isFinished;

    public override void StartSegment() => host.StartRoutine(ref runningWait, Wait());
    public override void StopSegment() => host.StopRoutine(runningWait);

    IEnumerator Wait()
    {
        yield return new WaitSeconds(durationSeconds);
        if (isFinished.IsPending()) isFinished.Resolve();
    }
}
