using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>A camera shot that is being shown.</summary>
public interface IStadiumOneOffShot
{
    IReadOnlyList<IHitController> WeightedHits { get; }

    /// <summary>Rejected if the shot is replaced or cleared before it ends.</summary>
    IPromise IsComplete { get; }
}

/// <summary>A view that shows how the teams prepare. Its promise is rejected when the view is replaced or cleared.</summary>
public interface IStadiumMatchingShot
{
    IPromise IsComplete { get; }
}

/// <summary>The stadium in which a match is fought. The methods return null if the stadium has no such shot.</summary>
public interface IStadium
{
    /// <summary>Announces the boosts that the teams begin with. Null if the stadium has no such panel.</summary>
    LaunchSequencePanel? LaunchSequencePanel { get; }

    IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo);
    IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo);

    /// <summary>The promise resolves when the shot appears, and is rejected if another one is requested before.</summary>
    IPromise<IStadiumOneOffShot>? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType);
    IPromise<IStadiumOneOffShot>? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType);

    /// <summary>Shows a short shot that leads to a matching view.</summary>
    IStadiumOneOffShot? DisplayMatchingTransitionView(MatchingViewType viewType, IBoutViewInfo boutInfo);
    IStadiumMatchingShot? DisplayMatchingView(MatchingViewType viewType, IBoutViewInfo boutInfo);

    /// <summary>Ends the current shot.</summary>
    void ClearView();
}

/// <summary>Provides the stadium in which the match is fought at the moment.</summary>
public interface IStadiumProvider
{
    /// <summary>Null in headless fights, and on battlefields without camera shots.</summary>
    IStadium? CurrentStadium { get; }
}
