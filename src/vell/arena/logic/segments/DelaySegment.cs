using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Lets game time pass. Once stopped, it waits the whole time again.</summary>
public sealed class DelaySegment(Component host, float durationSeconds, QueueSegmentInfo info) : BaseSegment(info)
{
    readonly Deferred isFinished = new();
    int waits;

    public override string SegmentName => $"Delay for {durationSeconds} seconds";
    public override IPromise SegmentFinished => isFinished;

    public override void StartSegment()
    {
        int wait = ++waits;
        Wait().ToPromise(host).Done(() =>
        {
            if (wait == waits && isFinished.IsPending()) isFinished.Resolve();
        });
    }

    /// <summary>What waits already has nothing to tell any more.</summary>
    public override void StopSegment() => waits++;

    IEnumerator Wait()
    {
        yield return new WaitSeconds(durationSeconds);
    }
}
