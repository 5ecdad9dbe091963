/*
 * Sorts the injected views into dictionaries, from which the display methods draw one view at
 * random per request. Created fills them through AddViews: most views are registered under a fixed
 * type, custom ones under each of their own identifiers. A key exists only if it has at least one
 * view, so a failed lookup means that the stadium lacks such a shot, and a list that is found can
 * be drawn from without a check. Views are deactivated as they are registered and stay hidden
 * until they are displayed.
 */
namespace Vell.Arena;

// This part of the class holds the stadium's views. Environments that are only used for battles by other rules have none.
public sealed partial class TorkStadium
{
    [Inject("RingOutFinishViews")] readonly List<TorkSingleShotView> ringOutFinishViews = [];
    [Inject("StaminaLossFinishViews")] readonly List<TorkSingleShotView> staminaFinishViews = [];
    [Inject("BurstFinishViews")] readonly List<TorkSingleShotView> burstFinishViews = [];
    [Inject("LaunchViews")] readonly List<TorkSingleShotView> launchViews = [];
    [Inject("MutualStaminaLossFinishViews")] readonly List<TorkSingleShotView> mutualStaminaFinishViews = [];
    [Inject("AttackViews")] readonly List<TorkSingleShotView> attackViews = [];
    [Inject("StaminaDrainViews")] readonly List<TorkSingleShotView> staminaDrainViews = [];
    [Inject("CustomViews")] readonly List<TorkSingleShotView> customViews = [];
    [Inject("DoubleAttackViews")] readonly List<TorkMatchingView> doubleAttackViews = [];
    [Inject("DoubleDefenceViews")] readonly List<TorkMatchingView> doubleDefenceViews = [];
    [Inject("AttackDefenceViews")] readonly List<TorkMatchingView> attackDefenceViews = [];
    [Inject("DoubleAttackTransitionViews")] readonly List<TorkSingleShotView> doubleAttackTransitionViews = [];
    [Inject("DoubleDefenceTransitionViews")] readonly List<TorkSingleShotView> doubleDefenceTransitionViews = [];
    [Inject("AttackDefenceTransitionViews")] readonly List<TorkSingleShotView> attackDefenceTransitionViews = [];
    /// <summary>
    /// If a requested transition is null, the new view replaces the old one without any wait.
    /// </summary>
    [InjectOptional("BoutEndTransition")] readonly TransitionShot? boutEndTransition;
    [InjectOptional("TransitionWipeFast")] readonly TransitionShot? transitionWipeFast;

    readonly Dictionary<ViewType, List<TorkSingleShotView>> singleShotViewsByType = [];
    /// <summary>
    /// A view with several identifiers is in several of these lists, as the same object.
    /// </summary>
    readonly Dictionary<string, List<TorkSingleShotView>> singleShotViewsByIdentifier = [];
    readonly Dictionary<MatchingViewType, List<TorkMatchingView>> matchingViewsByType = [];
    /// <summary>
    /// Kept apart from the matching views although the keys are the same, because these are single
    /// shots that finish by themselves.
    /// </summary>
    readonly Dictionary<MatchingViewType, List<TorkSingleShotView>> matchingTransitionViewsByType = [];

    /// <summary>
    /// False until Created has filled the dictionaries.
    /// </summary>
    public bool HasViews => singleShotViewsByType.Count > 0 || singleShotViewsByIdentifier.Count > 0 || matchingViewsByType.Count > 0;

    /// <summary>The identifiers of shots that have no type.</summary>
    public IEnumerable<string> CustomViewIdentifiers => singleShotViewsByIdentifier.Keys;

    protected override void Created()
    {
        AddViews(singleShotViewsByType, ViewType.RingOutFinish, ringOutFinishViews);
        AddViews(singleShotViewsByType, ViewType.BurstFinish, burstFinishViews);
        AddViews(singleShotViewsByType, ViewType.StaminaFinish, staminaFinishViews);
        AddViews(singleShotViewsByType, ViewType.Launch, launchViews);
        AddViews(singleShotViewsByType, ViewType.MutualStaminaFinish, mutualStaminaFinishViews);
        AddViews(singleShotViewsByType, ViewType.Attack, attackViews);
        AddViews(singleShotViewsByType, ViewType.StaminaDrain, staminaDrainViews);
        AddViews(matchingViewsByType, MatchingViewType.AttackVersusAttack, doubleAttackViews);
        AddViews(matchingViewsByType, MatchingViewType.AttackVersusDefence, attackDefenceViews);
        AddViews(matchingViewsByType, MatchingViewType.DefenceVersusDefence, doubleDefenceViews);
        AddViews(matchingTransitionViewsByType, MatchingViewType.AttackVersusAttack, doubleAttackTransitionViews);
        AddViews(matchingTransitionViewsByType, MatchingViewType.AttackVersusDefence, attackDefenceTransitionViews);
        AddViews(matchingTransitionViewsByType, MatchingViewType.DefenceVersusDefence, doubleDefenceTransitionViews);
        foreach (var view in customViews)
        {
            // Done here too, because a view without identifiers never reaches AddViews and would
            // stay visible.
            view.Object.SetActive(false);
            // Views that share an identifier end up in one list and become alternatives for the
            // same request.
            foreach (string identifier in view.Identifiers) AddViews(singleShotViewsByIdentifier, identifier, [view]);
        }
    }

    static void AddViews<TKey, TView>(Dictionary<TKey, List<TView>> map, TKey key, List<TView> views) where TKey : notnull where TView : Component
    {
        // Adding a key with an empty list would make a lookup succeed with nothing to draw from,
        // instead of reporting that there is no such shot.
        if (views.Count == 0) return;
        // The map gets a list of its own, so that adding more views under the same key doesn't
        // change an injected list.
        if (!map.TryGetValue(key, out var viewsOfKey)) map.Add(key, viewsOfKey = []);
        foreach (var view in views) view.Object.SetActive(false);
        viewsOfKey.AddRange(views);
    }
}
