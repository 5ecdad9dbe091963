/*
 * Acts as a stadium without shots: every overload of DisplaySingleShotView returns null, and
 * ClearView has nothing to remove. What it does provide is the launch panel, if one is bound.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Legacy.Arena;

/// <summary>The scenery of a battlefield as a whole.</summary>
public sealed class TorkStadium : Component, IStadium
{
    [InjectOptional] public LaunchSequencePanel? LaunchSequencePanel { get; private set; }

    public IStadiumOneOffShot? DisplaySingleShotView(ViewType viewType, IBoutViewInfo boutInfo) => null;
    public IStadiumOneOffShot? DisplaySingleShotView(string shotId, IBoutViewInfo boutInfo) => null;

    /// <summary>
    /// The promise itself is null, not its result, so callers must check it before they wait.
    /// </summary>
    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(
        ViewType viewType, IBoutViewInfo boutInfo, ShotTransitionType transitionType) => null;

    public IPromise<IStadiumOneOffShot>? DisplaySingleShotView(
        string shotId, IBoutViewInfo boutInfo, ShotTransitionType transitionType) => null;

    public void ClearView() { }
}
