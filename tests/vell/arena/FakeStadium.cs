using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Arena;

namespace Vell.Tests.Arena;

/// <summary>A stadium that accepts every shot but "Unknown", records which ones were requested, and plays them hit by hit.</summary>
sealed class FakeStadium : IStadium, IStadiumProvider
{
    Shot? shot;

    public List<string> Shown { get; } = [];
    public IStadium? CurrentStadium => this;
    public LaunchSequencePanel? LaunchSequencePanel => null;

    /// <summary>Starts the next hit of the current shot, or ends the shot after its last hit.</summary>
    public void Play() => shot?.Play();

    public void ClearView() => shot?.Cancel();

    public IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo) => Display(viewType.ToString(), boutInfo);

    public IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo) => shotId == "Unknown" ? null : Display(shotId, boutInfo);

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        new Deferred<IStadiumOneOffShot>().Resolve(Display(viewType.ToString(), boutInfo));

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        DisplaySingleShotView(shotId, boutInfo) is { } newShot ? new Deferred<IStadiumOneOffShot>().Resolve(newShot) : null;

    public IStadiumOneOffShot? DisplayMatchingTransitionView(MatchingViewType viewType, IBoutViewInfo boutInfo) => null;
    public IStadiumMatchingShot? DisplayMatchingView(MatchingViewType viewType, IBoutViewInfo boutInfo) => null;

    Shot Display(string name, IBoutViewInfo info)
    {
        bool isReversed = info.Extras.TryResolve<ReverseShotInfo>(out var reverse, optional: true) && reverse.ShouldReverseShot;
        Shown.Add(isReversed ? name + " reversed" : name);
        shot?.Cancel();
        return shot = new();
    }

    sealed class Shot : IStadiumOneOffShot
    {
        const int HitCount = 3;

        readonly Deferred isComplete = new();
        readonly Hit[] hits;
        int next;

        public Shot() => hits = [.. Enumerable.Range(0, HitCount).Select(index => new Hit(this, index))];

        public IReadOnlyList<IHitController> WeightedHits => hits;
        public IPromise IsComplete => isComplete;

        public void Play()
        {
            if (!isComplete.IsPending() || next > 0 && hits[next - 1].Loops.AnyLensesExist()) return;
            if (next == HitCount) isComplete.Resolve();
            else hits[next++].Begin();
        }

        public void Cancel()
        {
            if (isComplete.IsPending()) isComplete.Reject(new OperationCanceledException("Canceled"));
        }

        sealed class Hit(Shot shot, int index) : IHitController
        {
            readonly Deferred<DiscreteWeightedHit> hasBegun = new();

            public LensManager<Lens> Loops { get; } = new();
            public IPromise<DiscreteWeightedHit> HitPromise => hasBegun;
            public void Begin()
            {
                if (hasBegun.IsPending()) hasBegun.Resolve(new(index, HitCount, 1f / HitCount));
            }

            public float SecondsLeft => float.MaxValue;
            public ILens RequestLoop() => Loops.CreateLens();
            public ILens RequestPauseAtStart() => throw new NotSupportedException();
            public void SkipToNormalizedTime(float normalizedTimeInSequence) => shot.next = index + 1;
        }
    }
}
