/*
 * Drives a TorkStadium by hand. Start adds a button for each view, creates the two rigs and shows
 * the matching view. Each request passes a new bout info, built from the selectors' current values
 * and the same two rigs. One-off shots go through ShowOneOffView, which restarts the timer, hooks
 * up the hit flashes and, once the shot completes, brings back the matching view if the stadium
 * shows nothing. LateFrame advances the timer, which views can read because the bout info carries
 * this component as its ITimeLeftNormalized.
 */
using System.Globalization;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Shows every view of a stadium without a match. There is a button for each view, and a flash for each hit.</summary>
public sealed class TorkStadiumTest : Component, ITimeLeftNormalized
{
    public const string Scene = "SceneDebugStadiumTest", Left = "LeftTork", Right = "RightTork";

    /// <summary>Used if no other aliens are bound.</summary>
    [Authored] public AlienBaseScriptable LeftAlien = null!, RightAlien = null!;
    [Authored] public TimelineDirector? HitTL;
    [Authored] public Label? TimerLabel;
    [Authored] public float TimerMaxSeconds = 10;
    [Authored] public DebugConfigureIndividualHitSelector hitSelector = null!;
    [Authored] public DebugConfigureMatchingViewSelector matchingViewSelector = null!;
    [Authored] public TorkInstanceBehaviour torkInfo = null!;
    [Authored] public Transform CustomShotParent = null!;
    [Authored] public Button CustomShotTemplate = null!;

    [Inject] readonly TorkStadium stadium = null!;
    [Inject] readonly TorkAnimationRig.Factory animationRigFactory = null!;
    [Inject] readonly Instantiator instantiator = null!;
    /// <summary>
    /// LoadStadiumTestSceneImmediately binds its two aliens under these ids when it opens the
    /// scene.
    /// </summary>
    [InjectOptional(Left)] readonly AlienBaseScriptable? otherLeftAlien;
    [InjectOptional(Right)] readonly AlienBaseScriptable? otherRightAlien;

    readonly DiscernibleStruct<float> timeLeftNormalized = new(1);
    TorkAnimationRig leftTorkRig = null!, rightTorkRig = null!;
    /// <summary>
    /// Seconds since the timer last restarted. It grows past TimerMaxSeconds, so LateFrame limits
    /// the values that it derives from it.
    /// </summary>
    float elapsed;

    public IDiscernibleValue<float> TimeLeftNormalized => timeLeftNormalized;

    /// <summary>Shows the matching view: both aliens, while their teams prepare by matching tiles.</summary>
    public void ShowMatchingView() =>
        stadium.DisplayMatchingView(matchingViewSelector.ViewType, GenerateBoutViewInfo(), hitSelector.TransitionType)?.Done(_ => ClearCurrent());

    public void ShowSingleShotView(ViewType type) => ShowOneOffView(() =>
    {
        var display = stadium.DisplaySingleShotView(type, GenerateBoutViewInfo(), hitSelector.TransitionType);
        // Repeats the first blow until another view is shown.
        if (type == ViewType.Attack) display?.Done(static shot => shot.WeightedHits[0].RequestLoop());
        // May be null, in which case ShowOneOffView attaches nothing and leaves the timer running.
        return display;
    });

    public void ShowCustomView(string id) => ShowOneOffView(() => stadium.DisplaySingleShotView(id, GenerateBoutViewInfo(), hitSelector.TransitionType));

    /// <summary>Shows the shot that leads to the matching view.</summary>
    public void ShowLeadIn() => ShowOneOffView(() =>
        stadium.DisplayMatchingTransitionView(matchingViewSelector.ViewType, GenerateBoutViewInfo(), hitSelector.TransitionType));

    /// <summary>Ends the shot and returns to both aliens.</summary>
    public void CancelShot()
    {
        ClearCurrent();
        // Clears only a single shot. If the matching view is showing, it stays, and the call just
        // restarts the timer.
        if (stadium.CurrentView is TorkSingleShotView) stadium.ClearView();
        FinishSingleShotView();
    }

    /// <summary>Restarts the timer.</summary>
    public void ClearCurrent() => elapsed = 0;

    protected override void Start()
    {
        foreach (var type in Enum.GetValues<ViewType>()) AddButtonAndListener(type.ToString().ToSpacedWords(), () => ShowSingleShotView(type));
        foreach (string id in stadium.CustomViewIdentifiers) AddButtonAndListener(id.ToSpacedWords(), () => ShowCustomView(id));
        AddButtonAndListener("Lead-in", ShowLeadIn);
        // Has to follow the last AddButtonAndListener call, because each button is a copy of this
        // template.
        CustomShotTemplate.Object.Destroy();
        // Both rigs must exist before ShowMatchingView runs below, as the bout info hands them to
        // the view. They share torkInfo, so a change of stamina there concerns both aliens.
        leftTorkRig = animationRigFactory.Create(otherLeftAlien ?? LeftAlien, torkInfo);
        rightTorkRig = animationRigFactory.Create(otherRightAlien ?? RightAlien, torkInfo);
        // Without a timeline or an asset the list is empty, so the body runs only when HitTL is
        // set.
        foreach (var track in HitTL?.Asset?.OutputTracks ?? []) HitTL!.Bind(track, HitTL.Get<Animator>());
        matchingViewSelector.OnChanged += ShowMatchingView;
        ShowMatchingView();
    }

    protected override void LateFrame()
    {
        elapsed += World.Time.Delta;
        // Falls from 1 to 0: with a maximum of 10 seconds, 2.5 elapsed seconds give 0.75, and from
        // 10 seconds on it stays 0.
        timeLeftNormalized.UpdateValue(1 - Math.Clamp(elapsed / TimerMaxSeconds, 0, 1));
        TimerLabel?.Text = MathF.Max(0, TimerMaxSeconds - elapsed).ToString("0.00", CultureInfo.InvariantCulture);
    }

    void AddButtonAndListener(string text, Action show)
    {
        var button = instantiator.Copy(CustomShotTemplate, CustomShotParent);
        button.GetInChildren<Label>(includeInactive: true)!.Text = text;
        button.OnClick += show;
    }

    StadiumTestBoutViewInfo GenerateBoutViewInfo()
    {
        bool isReversed = hitSelector.Direction;
        var bindings = new ActionBindings();
        bindings.SetBinding(new ReverseShotInfo(isReversed));
        // Reverses the spin of the left team's alien, which is on the right in a reversed shot.
        bindings.SetBinding(new SpinDirectionShotInfo(ReverseLeftSpinDirection: !isReversed, ReverseRightSpinDirection: isReversed));
        bindings.SetBinding(new MatchingViewTypeContext(matchingViewSelector.ViewType));
        bindings.SetBinding(new PlayerVictoryInfo(hitSelector.PlayerWasVictorious));
        // Left and right mean sides of the view here, not teams: in a reversed shot the right
        // team's rig comes first.
        var (first, second) = isReversed ? (rightTorkRig, leftTorkRig) : (leftTorkRig, rightTorkRig);
        return new(first, second, this, new CompoundActionResponse(baseWrapper: null, bindings));
    }

    void ShowOneOffView(Func<IPromise<IStadiumOneOffShot>?> display) => display()?.Done(shot =>
    {
        ClearCurrent();
        for (int i = 0; i < shot.WeightedHits.Count; i++) AttachHitCallback(shot.WeightedHits[i].HitPromise, i);
        shot.IsComplete.Always(FinishSingleShotView);
    });

    /// <summary>
    /// Takes the index as a parameter so that each callback keeps its own. A lambda inside the
    /// caller's loop would share one variable, and after three hits were attached each label would
    /// read "Hit 4".
    /// </summary>
    void AttachHitCallback(IPromise<DiscreteWeightedHit> hitPromise, int i) => hitPromise.Done(hit =>
    {
        if (HitTL == null) return;
        // Stopping first lets the flash start over if a hit lands while the previous flash is
        // still playing.
        HitTL.Stop();
        HitTL.Play();
        HitTL.GetInChildren<Label>(includeInactive: true)?.Text = string.Create(CultureInfo.InvariantCulture, $"Hit {i + 1} ({hit.Weight})");
    });

    /// <summary>Shows both aliens again if the shot was taken down. A shot that ended by itself stays visible.</summary>
    void FinishSingleShotView()
    {
        if (stadium.CurrentView == null) ShowMatchingView();
    }

    sealed record StadiumTestBoutViewInfo(
        TorkAnimationRig LeftTork, TorkAnimationRig RightTork, ITimeLeftNormalized? TimeInfo, IVantrelWrapper Extras) : IBoutViewInfo;
}
