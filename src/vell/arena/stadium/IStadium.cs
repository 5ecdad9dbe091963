using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>A shot on the screen.</summary>
public interface IStadiumOneOffShot
{
    IReadOnlyList<IHitController> WeightedHits { get; }

    /// <summary>Rejected if another shot takes its place before it ends.</summary>
    IPromise IsComplete { get; }
}

/// <summary>A view that shows how the teams prepare, until another one takes its place; then it is rejected.</summary>
public interface IStadiumMatchingShot
{
    IPromise IsComplete { get; }
}

/// <summary>What a match asks of the place where it is fought. Answers are null where there is no such shot.</summary>
public interface IStadium
{
    /// <summary>Null where nobody announces what the teams begin with.</summary>
    LaunchSequencePanel? LaunchSequencePanel { get; }

    IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo);
    IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo);

    /// <summary>The promise resolves when the shot appears, and is rejected if another one is asked for before.</summary>
    IPromise<IStadiumOneOffShot>? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType);
    IPromise<IStadiumOneOffShot>? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType);

    /// <summary>A short shot that leads to such a view.</summary>
    IStadiumOneOffShot? DisplayMatchingTransitionView(MatchingViewType viewType, IBoutViewInfo boutInfo);
    IStadiumMatchingShot? DisplayMatchingView(MatchingViewType viewType, IBoutViewInfo boutInfo);

    /// <summary>Ends the shot on the screen.</summary>
    void ClearView();
}

/// <summary>Knows where the match is fought at the moment.</summary>
public interface IStadiumProvider
{
    /// <summary>Null for matches that nobody watches.</summary>
    IStadium? CurrentStadium { get; }
}
