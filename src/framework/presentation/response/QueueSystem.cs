using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>What observers see of a queue.</summary>
public interface IQueueSystem
{
    /// <summary>The payloads of the waiting segments, the next one first.</summary>
    IEnumerable<IVantrelWrapper?> QueueSystemWrappers { get; }

    event Action<IQueueSegment>? OnQueueSegmentAdded;

    /// <summary>A segment is done or was dropped.</summary>
    event Action<IQueueSegment>? OnQueueSegmentRemoved;

    IDiscernibleValue<bool> IsRunningAnySegments { get; }

    /// <summary>The current segment and the waiting ones in their order.</summary>
    List<IQueueSegment> RemainingSegments { get; }
}

/// <summary>
/// Plays segments one at a time, those of higher priority first. A waiting one may interrupt the current one of lower priority if that
/// allows it; the interrupted one is played again later unless it is disposable.
/// </summary>
public class QueueSystem(bool autoPlay) : IQueueSystem
{
    /// <summary>The segment being played. Without a callback it is on its way out: finished, or about to be removed.</summary>
    sealed class RunningQueueSegment(IQueueSegment segment, Action onFinished)
    {
        public readonly IQueueSegment Segment = segment;
        public Action? OnFinishedCallback = onFinished;

        public void Finish()
        {
            var callback = OnFinishedCallback;
            OnFinishedCallback = null;
            callback?.Invoke();
        }
    }

    readonly DiscernibleStruct<bool> isRunningAnySegments = new(false);
    readonly DiscernibleStruct<bool> anyInterruptableExist = new(false);
    readonly List<IQueueSegment> queue = [];
    readonly List<IQueueSegment> usedQueue = [];
    RunningQueueSegment? runningItem;
    bool isRunning = autoPlay;

    public event Action? OnQueueSegmentInterrupted;
    public event Action<IQueueSegment>? OnQueueSegmentAdded;
    public event Action<IQueueSegment>? OnQueueSegmentRemoved;

    public IDiscernibleValue<bool> IsRunningAnySegments => isRunningAnySegments;

    /// <summary>Whether all of them, not any, can be interrupted. Looked at only when one segment follows another.</summary>
    public IDiscernibleValue<bool> AnyInterruptableExist => anyInterruptableExist;
    internal DiscernibleStruct<bool> AnyInterruptable => anyInterruptableExist;

    public IQueueSegment? CurrentQueueSegment => runningItem?.Segment;
    public int RemainingSegmentsCount => queue.Count + (runningItem == null ? 0 : 1);
    public List<IQueueSegment> RemainingSegments => runningItem == null ? [.. queue] : [runningItem.Segment, .. queue];
    public IEnumerable<IVantrelWrapper?> QueueSystemWrappers => queue.Select(static segment => segment.Extras);
    public bool AnyIndisposableSegmentsExist =>
        runningItem is { Segment.Disposable: false } || queue.Exists(static segment => !segment.Disposable);

    public bool HasSegments() => RemainingSegmentsCount > 0;

    public void Run()
    {
        if (isRunning) return;
        isRunning = true;
        ProcessQueue();
    }

    /// <summary>Interrupts the current segment; <see cref="Run"/> goes on with what is left.</summary>
    public void Stop()
    {
        if (!isRunning) return;
        isRunning = false;
        CancelCurrent();
        isRunningAnySegments.UpdateValue(false);
    }

    /// <summary>Stops the current segment and forgets all others; a running queue goes on with what is added next.</summary>
    public void Clear()
    {
        // Not running meanwhile: what handlers add to the interrupted queue is forgotten too, instead of being started.
        bool wasRunning = isRunning;
        Stop();
        queue.Clear();
        usedQueue.Clear();
        isRunning = wasRunning;
    }

    public void AddQueueSegment(IQueueSegment queueSegment, bool insertFront)
    {
        int index = InsertQueueSegment(queueSegment, insertFront);
        OnQueueSegmentAdded?.Invoke(queueSegment);
        if (index == 0 && isRunning) ProcessQueue();
    }

    /// <summary>Gives the segment's place among the waiting ones, behind those of its priority unless it goes in front of them.</summary>
    public int InsertQueueSegment(IQueueSegment queueSegment, bool insertFrontOfSamePriority)
    {
        int priority = queueSegment.Priority;
        int index = queue.FindIndex(waiting => insertFrontOfSamePriority ? waiting.Priority <= priority : waiting.Priority < priority);
        if (index < 0) index = queue.Count;
        queue.Insert(index, queueSegment);
        return index;
    }

    /// <summary>Puts the current segment and all played since the last check point back, to be played again in their order.</summary>
    public void RegenerateSegment()
    {
        Snitch.Log("Regenerate Segment");
        if (runningItem != null) InsertQueueSegment(runningItem.Segment, true);
        for (int i = usedQueue.Count - 1; i >= 0; i--) InsertQueueSegment(usedQueue[i], true);
        usedQueue.Clear();
    }

    /// <summary>Starts the next segment if none is current or the current one must make way for it.</summary>
    void ProcessQueue()
    {
        DropFinished();
        if (queue.Count == 0) return;
        if (runningItem != null)
        {
            if (runningItem.OnFinishedCallback == null) return;
            if (!runningItem.Segment.IsInterruptable.Current || runningItem.Segment.Priority >= queue[0].Priority) return;
            CancelCurrent();
            // Handlers of the interruption may have stopped the queue, or it may be under way again.
            if (!isRunning || runningItem != null) return;
        }
        if (TakeNext() is { } next) HandleQueueSegment(next);
        else isRunningAnySegments.UpdateValue(false);
    }

    void HandleQueueSegment(IQueueSegment queueSegment)
    {
        var running = runningItem = new(queueSegment, HandleNextQueueSegment);
        queueSegment.SegmentFinished.Always(running.Finish);
        queueSegment.IsInterruptable.OnValueChanged += ProcessInterruptableValueChange;
        Snitch.Log($"Queue System: Handling {queueSegment.SegmentName}");
        isRunningAnySegments.UpdateValue(true);
        queueSegment.StartSegment();
    }

    /// <summary>The current segment is done: the next one follows, whatever its priority.</summary>
    void HandleNextQueueSegment()
    {
        Snitch.Log("HandleNextQueueSegment");
        var finished = runningItem!;
        OnQueueSegmentRemoved?.Invoke(finished.Segment);
        // A handler that stopped or cleared the queue has taken care of the rest.
        if (runningItem != finished) return;
        RemoveCurrent();
        if (finished.Segment.CheckPoint) usedQueue.Clear();
        else usedQueue.Add(finished.Segment);

        if (TakeNext() is not { } next)
        {
            isRunningAnySegments.UpdateValue(false);
            return;
        }
        HandleQueueSegment(next);
        anyInterruptableExist.UpdateValue(RemainingSegments.TrueForAll(static segment => segment.IsInterruptable.Current));
    }

    void CancelCurrent()
    {
        if (runningItem == null) return;
        var segment = runningItem.Segment;
        // Stopping may finish the segment at once, which must not bring up the next one.
        runningItem.OnFinishedCallback = null;
        if (segment.SegmentFinished.IsPending()) segment.StopSegment();
        RemoveCurrent();
        if (segment.Disposable || !segment.SegmentFinished.IsPending())
        {
            if (segment.CheckPoint) usedQueue.Clear();
            OnQueueSegmentRemoved?.Invoke(segment);
        }
        else
        {
            segment.RegenerateSegment();
            InsertQueueSegment(segment, true);
        }
        OnQueueSegmentInterrupted?.Invoke();
    }

    void RemoveCurrent()
    {
        runningItem!.Segment.IsInterruptable.OnValueChanged -= ProcessInterruptableValueChange;
        runningItem = null;
    }

    void ProcessInterruptableValueChange()
    {
        var segment = runningItem!.Segment;
        bool isInterruptable = segment.IsInterruptable.Current;
        Snitch.Log($"{segment.SegmentName} Interruptable Value changed to {isInterruptable}");
        if (isInterruptable) ProcessQueue();
    }

    IQueueSegment? TakeNext()
    {
        DropFinished();
        if (queue.Count == 0) return null;
        var next = queue[0];
        queue.RemoveAt(0);
        return next;
    }

    void DropFinished()
    {
        int finished = 0;
        while (finished < queue.Count && !queue[finished].SegmentFinished.IsPending()) finished++;
        queue.RemoveRange(0, finished);
    }
}
