using System.Collections;
using Vell.Game.LiveEvents;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Base class of the menu's tabs. They slide in from the side on which they lie in the tray.</summary>
public abstract class NavigablePanel : MenuPanel, INavigablePanel
{
    internal const string SideParameter = "Direction", ShownState = "NavigablePanelActive", HiddenState = "NavigablePanelInActive";

    /// <summary>Active while any part of the tab is visible.</summary>
    [Authored] public SceneObject AnimationHandle = null!;

    /// <summary>Whether the tab stays visible behind the screens in front of it.</summary>
    [Authored] public bool StaysInSight;

    /// <summary>The area for the badges that count new items; null for the middle of the tab.</summary>
    [Authored] public UIRect? newsArea;

    [Inject] readonly BreadcrumbPanel.Factory breadcrumbPanelFactory = null!;
    [Inject] readonly ResourcesService resourcesService = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;

    /// <summary>Null where parts of the game run without the normal start, which provides it.</summary>
    [InjectOptional] readonly LoadingPanel? loadingPanel;
    [InjectOptional] readonly TimedChallengeServiceController? challenges;

    BreadcrumbPanel? breadcrumbPanel;
    Routine? transition;

    public event Action<INavigablePanel>? OnTransitionComplete;
    public event Action? OnStartSequence;

    /// <summary>Whether the tab is hidden because rewards are shown.</summary>
    public bool IsSequence { get; private set; }
    public IReadOnlyList<BreadcrumbListener> BreadcrumbListeners { get; private set; } = [];

    /// <summary>What the tab was opened for. Must be set to null once it has been handled.</summary>
    protected IVantrelWrapper? AdditionalConfiguration { get; set; }

    /// <summary>Sets on which side of the screen the tab waits: left if negative, right if positive.</summary>
    public void SetCurrentSide(int side) => PanelAnimator.SetInt(SideParameter, side);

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
        // Done here, too, because a new day may have begun while another screen was in front.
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
            // Raised even after an exception: otherwise the player could never change to another tab.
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
