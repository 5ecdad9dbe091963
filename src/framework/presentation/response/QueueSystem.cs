using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>The part of a queue that is visible to observers.</summary>
public interface IQueueSystem
{
    /// <summary>The payloads of the waiting segments, the next one first.</summary>
    IEnumerable<IVantrelWrapper?> QueueSystemWrappers { get; }

    event Action<IQueueSegment>? OnQueueSegmentAdded;

    /// <summary>Raised when a segment is finished or dropped.</summary>
    event Action<IQueueSegment>? OnQueueSegmentRemoved;

    IDiscernibleValue<bool> IsRunningAnySegments { get; }

    /// <summary>The current segment and the waiting ones in their order.</summary>
    List<IQueueSegment> RemainingSegments { get; }
}

/// <summary>
/// Plays segments one at a time, those with a higher priority first. A waiting segment interrupts the current one if that has a lower priority
/// and can be interrupted. The interrupted segment is played again later, unless it is disposable.
/// </summary>
public class QueueSystem(bool autoPlay) : IQueueSystem
{
    /// <summary>The segment that is being played. Its callback is null if it has finished or is about to be removed.</summary>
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

    /// <summary>The waiting segments.</summary>
    readonly List<IQueueSegment> queue = [];

    /// <summary>The segments that have been played since the last checkpoint.</summary>
    readonly List<IQueueSegment> usedQueue = [];
    RunningQueueSegment? runningItem;
    bool isRunning = autoPlay;

    public event Action? OnQueueSegmentInterrupted;
    public event Action<IQueueSegment>? OnQueueSegmentAdded;
    public event Action<IQueueSegment>? OnQueueSegmentRemoved;

    public IDiscernibleValue<bool> IsRunningAnySegments => isRunningAnySegments;

    /// <summary>Whether all remaining segments (not just any) can be interrupted. Only updated when one segment follows another.</summary>
    public IDiscernibleValue<bool> AnyInterruptableExist => anyInterruptableExist;
    internal DiscernibleStruct<bool> AreAllInterruptable => anyInterruptableExist;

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

    /// <summary>Interrupts the current segment. <see cref="Run"/> continues with the remaining ones.</summary>
    public void Stop()
    {
        if (!isRunning) return;
        isRunning = false;
        CancelCurrent();
        isRunningAnySegments.UpdateValue(false);
    }

    /// <summary>Stops the current segment and removes all others. If the queue was running, it continues with the next segment that is added.</summary>
    public void Clear()
    {
        // The queue is stopped meanwhile, so that segments that event handlers add are removed, too, instead of being started.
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

    /// <summary>
    /// Inserts a segment among the waiting ones and returns its index. It comes after those with the same priority, or before them if requested.
    /// </summary>
    public int InsertQueueSegment(IQueueSegment queueSegment, bool insertFrontOfSamePriority)
    {
        int priority = queueSegment.Priority;
        int index = queue.FindIndex(segment => insertFrontOfSamePriority ? segment.Priority <= priority : segment.Priority < priority);
        if (index < 0) index = queue.Count;
        queue.Insert(index, queueSegment);
        return index;
    }

    /// <summary>Puts the current segment and all those played since the last checkpoint back into the queue, in their original order.</summary>
    public void RegenerateSegment()
    {
        Snitch.Log("Regenerate Segment");
        if (runningItem != null) InsertQueueSegment(runningItem.Segment, insertFrontOfSamePriority: true);
        for (int i = usedQueue.Count - 1; i >= 0; i--) InsertQueueSegment(usedQueue[i], insertFrontOfSamePriority: true);
        usedQueue.Clear();
    }

    /// <summary>Starts the next segment if there is no current one or if the current one has to be interrupted.</summary>
    void ProcessQueue()
    {
        DropFinished();
        if (queue.Count == 0) return;
        if (runningItem != null)
        {
            if (runningItem.OnFinishedCallback == null) return;
            if (!runningItem.Segment.IsInterruptable.Current || runningItem.Segment.Priority >= queue[0].Priority) return;
            CancelCurrent();
            // Handlers of the interruption may have stopped the queue or already started the next segment.
            if (!isRunning || runningItem != null) return;
        }
        if (TakeNext() is { } next) HandleQueueSegment(next);
        else isRunningAnySegments.UpdateValue(false);
    }

    void HandleQueueSegment(IQueueSegment queueSegment)
    {
        var item = runningItem = new(queueSegment, HandleNextQueueSegment);
        queueSegment.SegmentFinished.Always(item.Finish);
        queueSegment.IsInterruptable.OnValueChanged += ProcessInterruptableValueChange;
        Snitch.Log($"Queue System: Handling {queueSegment.SegmentName}");
        isRunningAnySegments.UpdateValue(true);
        queueSegment.StartSegment();
    }

    /// <summary>Called when the current segment is finished. Plays the next one, whatever its priority.</summary>
    void HandleNextQueueSegment()
    {
        Snitch.Log("HandleNextQueueSegment");
        var finishedItem = runningItem!;
        OnQueueSegmentRemoved?.Invoke(finishedItem.Segment);
        // If a handler has stopped or cleared the queue, there is nothing left to do.
        if (runningItem != finishedItem) return;
        RemoveCurrent();
        if (finishedItem.Segment.CheckPoint) usedQueue.Clear();
        else usedQueue.Add(finishedItem.Segment);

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
        // The callback is removed first, because stopping may finish the segment at once, and that must not start the next one.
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
            // Only prepares the segment for another start, unlike this queue's method of the same name.
            segment.RegenerateSegment();
            InsertQueueSegment(segment, insertFrontOfSamePriority: true);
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
        int finishedCount = 0;
        while (finishedCount < queue.Count && !queue[finishedCount].SegmentFinished.IsPending()) finishedCount++;
        queue.RemoveRange(0, finishedCount);
    }
}
