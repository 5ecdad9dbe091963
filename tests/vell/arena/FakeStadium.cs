using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Arena;

namespace Vell.Tests.Arena;

/// <summary>
/// A stadium that accepts every camera shot but "Unknown" and records which ones were requested. Each shot has three hits, which the test
/// starts one by one.
/// </summary>
sealed class FakeStadium : IStadium, IStadiumProvider
{
    Shot? shot;

    /// <summary>The names of all shots so far. "reversed" is added if the sides were swapped.</summary>
    public List<string> ShownShots { get; } = [];
    public IStadium? CurrentStadium => this;
    public LaunchSequencePanel? LaunchSequencePanel => null;

    /// <summary>Starts the next hit of the current shot, or ends the shot after its last hit.</summary>
    public void Advance() => shot?.Advance();

    public void ClearView() => shot?.Cancel();

    public IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo) => Display(viewType.ToString(), boutInfo);

    public IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo) => shotId == "Unknown" ? null : Display(shotId, boutInfo);

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        new Deferred<IStadiumOneOffShot>().Resolve(Display(viewType.ToString(), boutInfo));

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType) =>
        DisplaySingleShotView(shotId, boutInfo) is { } newShot ? new Deferred<IStadiumOneOffShot>().Resolve(newShot) : null;

    // Matching views show the aliens while the teams match tiles. This stadium has none.
    public IStadiumOneOffShot? DisplayMatchingTransitionView(MatchingViewType viewType, IBoutViewInfo boutInfo) => null;
    public IStadiumMatchingShot? DisplayMatchingView(MatchingViewType viewType, IBoutViewInfo boutInfo) => null;

    Shot Display(string name, IBoutViewInfo info)
    {
        // Not every bout says whether its shots are reversed. If the value weren't optional, a missing one would throw.
        bool isReversed = info.Extras.TryResolve<ReverseShotInfo>(out var reverse, optional: true) && reverse.ShouldReverseShot;
        ShownShots.Add(isReversed ? name + " reversed" : name);
        shot?.Cancel();
        return shot = new();
    }

    sealed class Shot : IStadiumOneOffShot
    {
        const int HitCount = 3;

        readonly Deferred isComplete = new();
        readonly Hit[] hits;
        int nextHit;

        public Shot() => hits = [.. Enumerable.Range(0, HitCount).Select(index => new Hit(this, index))];

        public IReadOnlyList<IHitController> WeightedHits => hits;
        public IPromise IsComplete => isComplete;

        public void Advance()
        {
            // A hit whose loop was requested goes on until that request ends.
            if (!isComplete.IsPending() || nextHit > 0 && hits[nextHit - 1].Loops.AnyLensesExist()) return;
            if (nextHit == HitCount) isComplete.Resolve();
            else hits[nextHit++].Start();
        }

        public void Cancel()
        {
            if (isComplete.IsPending()) isComplete.Reject(new OperationCanceledException("Canceled"));
        }

        sealed class Hit(Shot shot, int index) : IHitController
        {
            readonly Deferred<DiscreteWeightedHit> started = new();

            public LensManager<Lens> Loops { get; } = new();
            public IPromise<DiscreteWeightedHit> HitPromise => started;
            public void Start()
            {
                if (started.IsPending()) started.Resolve(new(index, HitCount, 1f / HitCount));
            }

            public float SecondsLeft => float.MaxValue;
            public ILens RequestLoop() => Loops.CreateLens();
            public ILens RequestPauseAtStart() => throw new NotSupportedException();

            /// <summary>Goes on after this hit, whatever the time.</summary>
            public void SkipToNormalizedTime(float normalizedTimeInSequence) => shot.nextHit = index + 1;
        }
    }
}
