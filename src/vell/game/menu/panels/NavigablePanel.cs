using System.Collections;
using Vell.Game.LiveEvents;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Base of the menu's tabs. They slide in from the side on which they lie in the tray.</summary>
public abstract class NavigablePanel : MenuPanel, INavigablePanel
{
    internal const string Side = "Direction", Here = "NavigablePanelActive", Away = "NavigablePanelInActive";

    /// <summary>Active while anything of the tab can be seen.</summary>
    [Authored] public SceneObject AnimationHandle = null!;

    /// <summary>Also behind what opens in front of it.</summary>
    [Authored] public bool StaysInSight;

    /// <summary>Where the signs of what is new stand; null: in the middle.</summary>
    [Authored] public UIRect? newsArea;

    [Inject] readonly BreadcrumbPanel.Factory breadcrumbPanelFactory = null!;
    [Inject] readonly ResourcesService resourcesService = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;

    /// <summary>Pieces of the game are also used without the start that brings it.</summary>
    [InjectOptional] readonly LoadingPanel? loadingPanel;
    [InjectOptional] readonly TimedChallengeServiceController? challenges;

    BreadcrumbPanel? breadcrumbPanel;
    Routine? transition;

    public event Action<INavigablePanel>? OnTransitionComplete;
    public event Action? OnStartSequence;

    public bool IsSequence { get; private set; }
    public IReadOnlyList<BreadcrumbListener> BreadcrumbListeners { get; private set; } = [];

    /// <summary>What the tab was opened for; whoever has dealt with it takes it away.</summary>
    protected IVantrelWrapper? AdditionalConfiguration { get; set; }

    public void SetCurrentSide(int setTo) => PanelAnimator.SetInt(Side, setTo);

    public void MakeActive(IVantrelWrapper? additionalConfiguration, bool skipAnimation)
    {
        Initialize();
        AdditionalConfiguration = additionalConfiguration;
        StopRoutine(transition);
        StartRoutine(ref transition, SlideIn(skipAnimation));
    }

    public void MakeInactive(bool skipAnimation)
    {
        Initialize();
        StopRoutine(transition);
        StartRoutine(ref transition, SlideOut(skipAnimation));
    }

    public override bool IsFullyActive() => PanelAnimator.IsInState(ActiveStateName);

    public void ConfigureBreadcrumbPanel(IReadOnlyList<BreadcrumbListener> breadcrumbListeners) => BreadcrumbListeners = breadcrumbListeners;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        AnimationHandle.SetActive(true);
        if (BreadcrumbListeners.Count > 0 && breadcrumbPanel == null) breadcrumbPanel = breadcrumbPanelFactory.Create(newsArea ?? MainPanel, BreadcrumbListeners);
        base.BeforeActivation(context);
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        // A new day may also have begun while another screen was in front.
        challenges?.UpdateLoginDate();
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        resourcesService.RequestUnloadUnusedAsset();
        breadcrumbPanel?.ReturnToPool();
        breadcrumbPanel = null;
        if (context.ShouldCleanUp || !StaysInSight) AnimationHandle.SetActive(false);
        base.AfterInactivation(context);
    }

    protected override void BeforeSequence()
    {
        base.BeforeSequence();
        OnStartSequence?.Invoke();
    }

    protected override void ApplySequence(bool setTo)
    {
        IsSequence = setTo;
        base.ApplySequence(setTo);
    }

    IEnumerator SlideIn(bool skipAnimation)
    {
        var context = BeginArriving();
        SetAnimatorBool(IsShown, true);
        if (skipAnimation) PanelAnimator.Play(ActiveStateName);
        else uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.MenuSlideIn);
        while (!PanelAnimator.IsInState(ActiveStateName)) yield return null;
        while (loadingPanel is { IsOffscreen: false }) yield return null;
        try
        {
            AfterActivation(context);
        }
        finally
        {
            // Whatever went wrong, the player can go on to another tab.
            World.Notify(OnTransitionComplete, this, static (listener, panel) => listener(panel));
        }
    }

    IEnumerator SlideOut(bool skipAnimation)
    {
        var context = new PanelDeactivationContext(ShouldCleanUp: true);
        BeforeInactivation(context);
        SetAnimatorBool(IsShown, false);
        if (skipAnimation) PanelAnimator.Play(InactiveStateName);
        while (!PanelAnimator.IsInState(InactiveStateName)) yield return null;
        FinishLeaving(context);
    }
}
