using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Waits for some seconds of game time. After an interruption it waits the whole time again.</summary>
public sealed class DelaySegment(Component host, float durationSeconds, QueueSegmentInfo info) : BaseSegment(info)
{
    readonly Deferred isFinished = new();
    int latestWaitNumber;

    public override string SegmentName => $"Delay for {durationSeconds} seconds";
    public override IPromise SegmentFinished => isFinished;

    public override void StartSegment()
    {
        int waitNumber = ++latestWaitNumber;
        Wait().ToPromise(host).Done(() =>
        {
            if (waitNumber == latestWaitNumber && isFinished.IsPending()) isFinished.Resolve();
        });
    }

    /// <summary>Ignores the wait that is still running.</summary>
    public override void StopSegment() => latestWaitNumber++;

    IEnumerator Wait()
    {
        yield return new WaitSeconds(durationSeconds);
    }
}
