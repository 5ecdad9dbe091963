using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

/// <summary>A segment (a step of the presentation, played by a queue) that logs when it starts and stops. It finishes when the test resolves <see cref="Finished"/>.</summary>
sealed class TestSegment(string name, List<string> log, QueueSegmentInfo info = default) : BaseSegment(info)
{
    public readonly Deferred Finished = new();
    public bool FinishesWhenStopped;

    public override string SegmentName => name;
    public override IPromise SegmentFinished => Finished;
    public override void StartSegment() => log.Add($"{name} starts");

    public override void StopSegment()
    {
        log.Add($"{name} stops");
        if (FinishesWhenStopped) Finished.Resolve();
    }
}
