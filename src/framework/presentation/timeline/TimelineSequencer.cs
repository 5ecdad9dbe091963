using Kestra.Vantrel;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>
/// Lets the game's logic meet the timeline of the director on its object: wait for the beginning or end of a sequence, hold the timeline
/// before one, repeat one, change the speed. Sequences go by their place in <see cref="LogicSequenceSegments"/>. It comes before those who
/// stand where the timeline has them, or they would be late for a frame.
/// </summary>
[CallbackOrder(Late = 5)]
public class TimelineSequencer : VantrelInitializableBehaviour
{
    public sealed class Config
    {
        /// <summary>None: hold.</summary>
        public TimelineWrap? WrapMode;
        public bool StopOnAwake;
        public float PlaybackRate = 1;
    }

    sealed class SequencerEntry(TimelineClip clip, int index) : ILogicSequenceSegment
    {
        public readonly BooleanLensManager PauseAtStart = new();
        public readonly BooleanLensManager Loop = new();
        public Deferred<ILogicSequenceSegment>? OnBeginDeferred, OnCompleteDeferred;

        public double Start => clip.Start;
        public double End => clip.End;
        public int Index => index;
        public string Id => (clip.Data as LogicSequencerBehaviour)?.LogicIdentifier ?? "";
        public SceneObject? LogicTemplate { get; set; }
    }

    const double Tolerance = 0.0001;

    [VantrelInjectOptional] readonly Config? config;
    [VantrelInjectOptional] readonly List<ITimelineReferenceBinder>? exposedReferenceBinders;

    [Authored] bool IgnoreTimeDilation;

    readonly List<SequencerEntry> sequencerTracks = [];
    readonly DiscernibleClass<ILogicSequenceSegment> currentLogicSequence = new();
    readonly LensManager<MutableLens<float>, float> speedManager = new(1);
    TimelineDirector? director;
    MutableLens<float>? basePlaybackLens;
    Deferred? reachedEndDeferred;
    bool shouldBePlaying = true;
    double lastTime;

    /// <summary>Grows whenever the timeline is begun anew or stopped, which callbacks may do.</summary>
    int turns;

    // The next place ahead where the timeline stops or jumps back.
    int nextSequencerIndex = -1;
    double? nextHoldTime, nextLoopFrom;
    double nextLoopTo;

    /// <summary>What the timeline stands still for.</summary>
    BooleanLensManager? holdingForLogic;

    public TimelineDirector? Director
    {
        get
        {
            Initialize();
            return director.IfAlive();
        }
    }

    /// <summary>None between sequences.</summary>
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

    public TimelineAsset? CurrentSequenceAsset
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
        ForcePlay(0);
    }

    public void PlayFromSequence(int logicSequenceIndex, double normalizedTimeInSequence = 0)
    {
        Initialize();
        shouldBePlaying = true;
        var entry = sequencerTracks[logicSequenceIndex];
        ForcePlay(entry.Start + (entry.End - entry.Start) * normalizedTimeInSequence);
    }

    /// <summary>Rejects every promise with "Stopped" and ends every hold and loop.</summary>
    public void Stop()
    {
        Initialize();
        shouldBePlaying = false;
        director.IfAlive()?.Stop();
        CancelAllRequests();
    }

    public float SecondsLeftOf(int logicSequenceIndex) => (float)(Entry(logicSequenceIndex).End - director!.Time);

    /// <summary>The timeline goes no further than the beginning of the sequence while such a lens is held.</summary>
    public ILens RequestPauseAtStartOf(int logicSequenceIndex) => Entry(logicSequenceIndex).PauseAtStart.CreateLens();

    /// <summary>The sequence is repeated while such a lens is held.</summary>
    public ILens RequestLoop(int logicSequenceIndex) => Entry(logicSequenceIndex).Loop.CreateLens();

    public IPromise<ILogicSequenceSegment> RequestPromiseOnBegin(int logicSequenceIndex) =>
        PendingOrNew(ref Entry(logicSequenceIndex).OnBeginDeferred);

    public IPromise<ILogicSequenceSegment> RequestPromiseOnComplete(int logicSequenceIndex) =>
        PendingOrNew(ref Entry(logicSequenceIndex).OnCompleteDeferred);

    /// <summary>For the end of the whole timeline.</summary>
    public IPromise RequestPromiseOnComplete() =>
        Director?.Asset == null ? new Deferred().Reject(new InvalidOperationException("Not playing a timeline")) : PendingOrNew(ref reachedEndDeferred);

    /// <summary>The timeline runs at the product of all live rates.</summary>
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
        // The director has begun the next pass by itself; a stop at its beginning has to be seen first.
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

        int track = director.Asset?.RootTracks.FindIndex(static track => track is LogicSequencerTrack) ?? -1;
        if (track >= 0)
            foreach (var clip in director.Asset!.RootTracks[track].Clips) sequencerTracks.Add(new(clip, track));

        director.Stop();
        // A director that ends by itself would leave before anybody is told of the end.
        director.Wrap = Wrap == TimelineWrap.Loop ? TimelineWrap.Loop : TimelineWrap.Hold;
        director.IsUnscaled = IgnoreTimeDilation;
        if (wasPlaying && shouldBePlaying && config is not { StopOnAwake: true }) PlayFromStart();
    }

    /// <summary>Rejects every promise and ends every hold and loop: nobody waits for ever.</summary>
    void CancelAllRequests()
    {
        turns++;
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
        turns++;
        holdingForLogic = null;
        bool hadGraph = director.IsRunning;
        director.Time = time;
        director.Play();
        if (hadGraph) director.Evaluate();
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
            // The first one behind counts again in the next pass, unless there is another one ahead.
            if (!holds && !loops || nextSequencerIndex >= 0 || Wrap != TimelineWrap.Loop) continue;
            nextSequencerIndex = i;
            if (holds) nextHoldTime = entry.Start + duration;
            else (nextLoopFrom, nextLoopTo) = (entry.End + duration, entry.Start);
        }
    }

    void UpdatePlayhead(bool isOver, int forcedIndex)
    {
        double time = director!.Time;
        var current = forcedIndex >= 0 ? sequencerTracks[forcedIndex] : isOver ? null : EntryAt(time);
        if (!ChangeCurrent(current)) return;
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

    /// <summary>False: somebody who was told had the timeline go on elsewhere.</summary>
    bool ChangeCurrent(SequencerEntry? entry)
    {
        int turn = turns;
        if (currentLogicSequence.Current is SequencerEntry previous && previous != entry) Resolve(previous.OnCompleteDeferred, previous);
        if (turn == turns && entry != null) Resolve(entry.OnBeginDeferred, entry);
        if (turn == turns) currentLogicSequence.UpdateValue(entry);
        return turn == turns;
    }

    SequencerEntry Entry(int logicSequenceIndex)
    {
        Initialize();
        return sequencerTracks[logicSequenceIndex];
    }

    static T PendingOrNew<T>(ref T? promise) where T : Deferred, new() => promise?.IsPending() == true ? promise : promise = new();

    static void Resolve(Deferred<ILogicSequenceSegment>? promise, SequencerEntry with)
    {
        if (promise?.IsPending() == true) promise.Resolve(with);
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
