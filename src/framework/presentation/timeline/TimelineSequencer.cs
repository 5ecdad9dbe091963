using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>
/// Connects the game's logic with the timeline of the director on the same object. The logic can wait for the start or end of a sequence, hold
/// the timeline at its start, repeat it, or change the speed. Sequences are identified by their index in <see cref="LogicSequenceSegments"/>.
/// The sequencer is updated before components that follow the timeline's objects, because they would be a frame late otherwise.
/// </summary>
[CallbackOrder(Late = 5)]
public class TimelineSequencer : VantrelInitializableBehaviour
{
    public sealed class Config
    {
        /// <summary>Null for <see cref="TimelineWrap.Hold"/>.</summary>
        public TimelineWrap? WrapMode;

        /// <summary>Whether the timeline only starts on request, even if the director is already running when the sequencer is initialised.</summary>
        public bool StopOnAwake;
        public float PlaybackRate = 1;
    }

    sealed class SequencerEntry(TimelineClip clip, int trackIndex) : ILogicSequenceSegment
    {
        public readonly BooleanLensManager PauseAtStart = new();
        public readonly BooleanLensManager Loop = new();
        public Deferred<ILogicSequenceSegment>? OnBeginDeferred, OnCompleteDeferred;

        public double Start => clip.Start;
        public double End => clip.End;
        public int Index => trackIndex;
        public string Id => (clip.Data as LogicSequencerBehaviour)?.LogicIdentifier ?? "";

        /// <summary>Never set. The interface requires it.</summary>
        public SceneObject? LogicTemplate { get; set; }
    }

    const double Tolerance = 0.0001;

    [InjectOptional] readonly Config? config;
    [InjectOptional] readonly List<ITimelineReferenceBinder>? exposedReferenceBinders;

    [Authored] bool IgnoreTimeDilation;

    /// <summary>Has an entry for each sequence, not for each track.</summary>
    readonly List<SequencerEntry> sequencerTracks = [];
    readonly DiscernibleClass<ILogicSequenceSegment> currentLogicSequence = new();
    readonly LensManager<MutableLens<float>, float> speedManager = new(defaultValue: 1);
    TimelineDirector? director;
    MutableLens<float>? basePlaybackLens;
    Deferred? reachedEndDeferred;
    bool shouldBePlaying = true;

    /// <summary>The position in the timeline after the last update, in seconds.</summary>
    double lastTime;

    /// <summary>Incremented whenever the timeline is restarted or stopped. This shows whether a callback has done so.</summary>
    int restartCount;

    // The next position at which the timeline stops or jumps back, and the index of the sequence that causes it (-1 if there is none).
    int nextSequencerIndex = -1;
    double? nextHoldTime, nextLoopFrom;
    double nextLoopTo;

    /// <summary>The lenses that currently pause the timeline. Null if it isn't paused.</summary>
    BooleanLensManager? holdingForLogic;

    public TimelineDirector? Director
    {
        get
        {
            Initialize();
            return director.IfAlive();
        }
    }

    /// <summary>Null between sequences.</summary>
    public IDiscernibleValue<ILogicSequenceSegment> CurrentLogicSequence
    {
        get
        {
            Initialize();
            return currentLogicSequence;
        }
    }

    /// <summary>Empty before the component is initialised.</summary>
    public IReadOnlyList<ILogicSequenceSegment> LogicSequenceSegments => sequencerTracks;

    public Timeline? CurrentTimeline
    {
        get => Director?.Asset;
        set
        {
            if (Director == null || director!.Asset == value) return;
            bool wasPlaying = director.IsRunning;
            director.Asset = value;
            ReinitializeDirector(wasPlaying);
        }
    }

    TimelineWrap Wrap => config?.WrapMode ?? TimelineWrap.Hold;

    public void PlayFromStart()
    {
        Initialize();
        shouldBePlaying = true;
        ForcePlay(time: 0);
    }

    public void PlayFromSequence(int logicSequenceIndex, double normalizedTimeInSequence = 0)
    {
        Initialize();
        shouldBePlaying = true;
        var entry = sequencerTracks[logicSequenceIndex];
        ForcePlay(entry.Start + (entry.End - entry.Start) * normalizedTimeInSequence);
    }

    /// <summary>Stops the timeline, rejects all promises with "Stopped" and finishes all pauses and loops.</summary>
    public void Stop()
    {
        Initialize();
        shouldBePlaying = false;
        director.IfAlive()?.Stop();
        CancelAllRequests();
    }

    public float SecondsLeftOf(int logicSequenceIndex) => (float)(Entry(logicSequenceIndex).End - director!.Time);

    /// <summary>Pauses the timeline at the start of the sequence until the lens is finished.</summary>
    public ILens RequestPauseAtStartOf(int logicSequenceIndex) => Entry(logicSequenceIndex).PauseAtStart.CreateLens();

    /// <summary>Repeats the sequence until the lens is finished.</summary>
    public ILens RequestLoop(int logicSequenceIndex) => Entry(logicSequenceIndex).Loop.CreateLens();

    public IPromise<ILogicSequenceSegment> RequestPromiseOnBegin(int logicSequenceIndex) =>
        PendingOrNew(ref Entry(logicSequenceIndex).OnBeginDeferred);

    public IPromise<ILogicSequenceSegment> RequestPromiseOnComplete(int logicSequenceIndex) =>
        PendingOrNew(ref Entry(logicSequenceIndex).OnCompleteDeferred);

    /// <summary>Resolves at the end of the whole timeline.</summary>
    public IPromise RequestPromiseOnComplete() =>
        Director?.Asset == null ? new Deferred().Reject(new InvalidOperationException("Not playing a timeline")) : PendingOrNew(ref reachedEndDeferred);

    /// <summary>Changes the speed until the lens is finished. The timeline runs at the product of the rates of all lenses.</summary>
    public MutableLens<float> CreateSpeedLens(float rate)
    {
        var lens = speedManager.CreateLens();
        lens.SetData(rate);
        lens.UpdateDelegate = (_, _) => RecalculateSpeed();
        lens.Always(RecalculateSpeed);
        RecalculateSpeed();
        return lens;
    }

    protected override void Initialized()
    {
        director = Get<TimelineDirector>();
        ReinitializeDirector(director is { IsRunning: true });
    }

    protected override void LateFrame()
    {
        if (!shouldBePlaying || !director.IsAlive() || !director.IsRunning || holdingForLogic?.AnyLensesExist() == true) return;
        holdingForLogic = null;
        double duration = director.Duration;
        FindNextStopOrLoop(duration);

        double time = director.Time;
        // The director has already begun the next pass. The duration is added so that a pause at the start of the pass isn't missed.
        if (Wrap == TimelineWrap.Loop && time < lastTime) time += duration;
        int forcedIndex = -1;
        bool isOver = false;
        if (nextLoopFrom <= time)
        {
            double length = nextLoopFrom.Value - nextLoopTo;
            time = length > 0 ? nextLoopTo + (time - nextLoopTo) % length : nextLoopTo;
            forcedIndex = nextSequencerIndex;
        }
        else if (nextHoldTime <= time)
        {
            time = nextHoldTime.Value;
            forcedIndex = nextSequencerIndex;
            holdingForLogic = sequencerTracks[forcedIndex].PauseAtStart;
        }
        else isOver = Wrap != TimelineWrap.Loop && time >= duration;
        if (Wrap == TimelineWrap.Loop && time >= duration) time = duration > 0 ? time % duration : 0;

        if (Math.Abs(director.Time - time) > Tolerance)
        {
            director.Time = time;
            director.Evaluate();
        }
        if (holdingForLogic != null) director.Pause();
        else director.Resume();
        UpdatePlayhead(isOver, forcedIndex);
        if (isOver && Wrap == TimelineWrap.None && director.Time >= duration) director.Stop();
    }

    protected override void Destroyed() => CancelAllRequests();

    void ReinitializeDirector(bool wasPlaying)
    {
        CancelAllRequests();
        sequencerTracks.Clear();
        if (!director.IsAlive()) return;
        director.PlaysOnActivation = false;
        LensUtilities.FlushLens(ref basePlaybackLens);
        if (config != null) basePlaybackLens = CreateSpeedLens(config.PlaybackRate);
        foreach (var binder in exposedReferenceBinders ?? []) binder.BindExposedReferences(director);

        int trackIndex = director.Asset?.RootTracks.FindIndex(static track => track is LogicSequencerTrack) ?? -1;
        if (trackIndex >= 0)
            foreach (var clip in director.Asset!.RootTracks[trackIndex].Clips) sequencerTracks.Add(new(clip, trackIndex));

        director.Stop();
        // If the director stopped by itself at the end, it would do so before the listeners are notified.
        director.Wrap = Wrap == TimelineWrap.Loop ? TimelineWrap.Loop : TimelineWrap.Hold;
        director.IsUnscaled = IgnoreTimeDilation;
        if (wasPlaying && shouldBePlaying && config is not { StopOnAwake: true }) PlayFromStart();
    }

    /// <summary>Rejects all promises and finishes all pauses and loops, so that nothing waits forever.</summary>
    void CancelAllRequests()
    {
        restartCount++;
        holdingForLogic = null;
        for (int i = 0; i < sequencerTracks.Count; i++)
        {
            var entry = sequencerTracks[i];
            Cancel(entry.OnBeginDeferred);
            Cancel(entry.OnCompleteDeferred);
            Release(entry.PauseAtStart);
            Release(entry.Loop);
        }
        Cancel(reachedEndDeferred);
    }

    void ForcePlay(double time)
    {
        if (!director.IsAlive()) return;
        restartCount++;
        holdingForLogic = null;
        bool wasRunning = director.IsRunning;
        director.Time = time;
        director.Play();
        if (wasRunning) director.Evaluate();
        RecalculateSpeed();
        UpdatePlayhead(isOver: false, forcedIndex: -1);
    }

    void RecalculateSpeed()
    {
        if (director.IsAlive()) director.Speed = speedManager.MultiplyLensValues();
    }

    void FindNextStopOrLoop(double duration)
    {
        (nextHoldTime, nextLoopFrom, nextSequencerIndex) = (null, null, -1);
        for (int i = 0; i < sequencerTracks.Count; i++)
        {
            var entry = sequencerTracks[i];
            bool holds = entry.PauseAtStart.AnyLensesExist(), loops = entry.Loop.AnyLensesExist();
            if (holds && entry.Start >= lastTime)
            {
                (nextHoldTime, nextLoopFrom, nextSequencerIndex) = (entry.Start, null, i);
                return;
            }
            if (loops && entry.End > lastTime)
            {
                (nextHoldTime, nextLoopFrom, nextLoopTo, nextSequencerIndex) = (null, entry.End, entry.Start, i);
                return;
            }
            // In a looping timeline, the first sequence behind the current position comes next if there is none ahead.
            if (!holds && !loops || nextSequencerIndex >= 0 || Wrap != TimelineWrap.Loop) continue;
            nextSequencerIndex = i;
            if (holds) nextHoldTime = entry.Start + duration;
            else (nextLoopFrom, nextLoopTo) = (entry.End + duration, entry.Start);
        }
    }

    /// <param name="forcedIndex">The sequence that becomes the current one, whatever the director's time. If negative, the time decides.</param>
    void UpdatePlayhead(bool isOver, int forcedIndex)
    {
        double time = director!.Time;
        var currentEntry = forcedIndex >= 0 ? sequencerTracks[forcedIndex] : isOver ? null : EntryAt(time);
        if (!ChangeCurrent(currentEntry)) return;
        lastTime = director.Time;
        if (isOver && reachedEndDeferred?.IsPending() == true) reachedEndDeferred.Resolve();
    }

    SequencerEntry? EntryAt(double time)
    {
        foreach (var entry in sequencerTracks)
        {
            if (time < entry.Start) return null;
            if (time < entry.End) return entry;
        }
        return null;
    }

    /// <summary>Notifies listeners of the change. Returns false if one of them has restarted or stopped the timeline.</summary>
    bool ChangeCurrent(SequencerEntry? entry)
    {
        int oldRestartCount = restartCount;
        if (currentLogicSequence.Current is SequencerEntry previous && previous != entry) Resolve(previous.OnCompleteDeferred, previous);
        if (oldRestartCount == restartCount && entry != null) Resolve(entry.OnBeginDeferred, entry);
        if (oldRestartCount == restartCount) currentLogicSequence.UpdateValue(entry);
        return oldRestartCount == restartCount;
    }

    SequencerEntry Entry(int logicSequenceIndex)
    {
        Initialize();
        return sequencerTracks[logicSequenceIndex];
    }

    static T PendingOrNew<T>(ref T? promise) where T : Deferred, new() => promise?.IsPending() == true ? promise : promise = new();

    static void Resolve(Deferred<ILogicSequenceSegment>? promise, SequencerEntry segment)
    {
        if (promise?.IsPending() == true) promise.Resolve(segment);
    }

    static void Cancel(Deferred? promise)
    {
        if (promise?.IsPending() == true) promise.Reject(new OperationCanceledException("Stopped"));
    }

    static void Release(BooleanLensManager lenses)
    {
        while (lenses.AnyLensesExist()) lenses.TypedLenses[^1].Finish();
    }
}
