using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Plays a whole queue as a single segment of another queue. It finishes when there is nothing left to play.</summary>
public class QueueSystemSegment(QueueSystem queue, string name, int priority, Action<QueueSystem>? onWillExecute)
    : BaseSegment(QueueSegmentInfo.Default with { Priority = priority })
{
    readonly Deferred isFinished = new();

    public event Action? OnQueueSegmentFinished;
    public event Action? OnQueueSegmentStarted;

    public QueueSystem Queue { get; set; } = queue;

    /// <summary>Called before the queue is started, as the last opportunity to fill it.</summary>
    public Action<QueueSystem>? OnWillExecute { get; set; } = onWillExecute;

    public override string SegmentName { get; } = name;
    public override IPromise SegmentFinished => isFinished;
    public override DiscernibleStruct<bool> IsInterruptable => Queue.AreAllInterruptable;
    public override bool CheckPoint => false;
    public override bool Disposable => !Queue.AnyIndisposableSegmentsExist;

    public override void StartSegment()
    {
        OnWillExecute?.Invoke(Queue);
        Queue.Run();
        if (Queue.IsRunningAnySegments.Current) Queue.IsRunningAnySegments.OnValueChanged += FinishWhenIdle;
        else Finish();
        OnQueueSegmentStarted?.Invoke();
    }

    public override void StopSegment()
    {
        Queue.IsRunningAnySegments.OnValueChanged -= FinishWhenIdle;
        Queue.Stop();
    }

    void FinishWhenIdle()
    {
        if (Queue.IsRunningAnySegments.Current) return;
        Queue.IsRunningAnySegments.OnValueChanged -= FinishWhenIdle;
        Finish();
    }

    void Finish()
    {
        if (!isFinished.IsPending()) return;
        isFinished.Resolve();
        OnQueueSegmentFinished?.Invoke();
    }
}
