using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.LiveEvents;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.Game.Menu;

/// <summary>Manages the menu's tabs with their tray, and the screens in front of them.</summary>
public sealed class PanelNavigationController : DepthNavigation
{
    [Inject] readonly VellNavigablePanelDatabase panelDatabase = null!;
    [Inject] readonly PendingMenuManager pendingNavigable = null!;
    [Inject] readonly NavOverlay.Factory navOverlayFactory = null!;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly BackButtonController backButtonController = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly PlayerSessionInitResult session = null!;
    [Inject] readonly AgeGateProfileInterface _ageGateProfileInterface = null!;
    [Inject] readonly AgeGateModal.Factory _ageGateFactory = null!;
    [Inject] readonly Lazy<LeaveGameModal> leaveGameModal = null!;
    [Inject] readonly Lazy<TitleCardPanel> titleCardPanel = null!;
    [Inject] readonly Lazy<BannerDisplayService> bannerService = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [InjectOptional] readonly LoadingPanel? loadingPanel;

    readonly List<INavigablePanel> navPanels = [];
    NavigablePanelScriptable currentPanel = null!;
    NavOverlay navOverlay = null!;
    NavTrayButtonFocusLens? trayFocus;
    ILens? greetingHideLens;

    /// <summary>Whether the tutorial wants a tab opened that isn't open yet.</summary>
    readonly DiscernibleStruct<bool> currentHighlight = new(false);
    NavigablePanelScriptable? wantedPanel;

    /// <summary>Raised whenever <see cref="NonInteractive"/> is set.</summary>
    public event Action? onLockChange;

    /// <summary>The tabs that have a screen, from left to right.</summary>
    public IReadOnlyList<NavigablePanelScriptable> Tabs => field ??= [.. panelDatabase.AllPanels.Where(static tab => tab.PanelTemplate != null)];

    public NavOverlay NavOverlay
    {
        get
        {
            Initialize();
            return navOverlay;
        }
    }

    /// <summary>Whether tabs can't be selected, because one is just being replaced by another.</summary>
    public bool NonInteractive
    {
        get;
        set
        {
            field = value;
            onLockChange?.Invoke();
        }
    }

    public NavigablePanelScriptable CurrentTab => currentPanel;

    /// <summary>The foremost screen, or else the current tab.</summary>
    public IPanel CurrentPanel => (IPanel?)TopPanel ?? GetPanel(currentPanel);

    /// <summary>Whether the current tab is fully visible and nothing lies in front of it.</summary>
    public bool AtRoot => PanelStack.Count == 0 && GetPanel(currentPanel).IsFullyActive();

    public INavigablePanel GetPanel(NavigablePanelScriptable tab)
    {
        Initialize();
        return navPanels[IndexOf(tab)];
    }

    public void ChangePanel(NavigablePanelScriptable toPanel, IVantrelWrapper? additionalConfiguration)
    {
        int from = IndexOf(currentPanel), to = IndexOf(toPanel);
        if (from == to || NonInteractive) return;
        currentPanel = toPanel;
        // Negative values are left of the screen, positive ones right. The new tab comes from the side on which it lies in the tray, and the old one
        // leaves on the other side.
        for (int i = 0; i < navPanels.Count; i++) navPanels[i].SetCurrentSide(i == from ? from - to : i - from);
        navPanels[from].MakeInactive(skipAnimation: false);
        NonInteractive = true;
        navPanels[to].OnTransitionComplete += UnlockNavigation;
        navPanels[to].MakeActive(additionalConfiguration, skipAnimation: false);
        trayFocus?.Finish();
        trayFocus = navOverlay.RequestButton(Priority: 1, toPanel);
        currentHighlight.UpdateValue(wantedPanel != null && wantedPanel != toPanel);
    }

    /// <summary>Closes all screens one after the other, as the player would, and then opens the tab.</summary>
    public void DoAutoNavigate(NavigablePanelScriptable toPanel, float withSpeedMultiplier) => StartRoutine(Navigate(toPanel, withSpeedMultiplier));

    /// <summary>While the tutorial asks something of the player, the finger points at the back button if at least two screens are open.</summary>
    public override IDiscernibleValue<bool>? GetHighlight()
    {
        bool isShown = tutorialTracker.ActivePhase.Current != null && tutorialTracker.GetActiveBeg<TutorialBegIdleBeg>() == null && PanelStack.Count >= 2;
        return isShown ? new DiscernibleStruct<bool>(true) : null;
    }

    protected override void Initialized()
    {
        base.Initialized();
        using var loadingLens = loadingPanel?.CreateLens(forceFadeIn: true);
        bool isFirstEntry = !pendingNavigable.IsLaunchFinished;
        pendingNavigable.SetLaunchFinished();
        var focus = pendingNavigable.TryConsumeFocus();
        currentPanel = focus?.Panel is { } requestedTab && Tabs.Contains(requestedTab) ? requestedTab : Tabs[0];
        // New players aren't greeted: they should play first.
        if (tutorialTracker.IsIdle && !session.IsNewUser)
        {
            bool skipsAnnouncements = focus?.WithInstructions?.TryResolve<PreventInterstitials>(out _, optional: true) == true;
            Greet(isFirstEntry, skipsAnnouncements);
        }
        navOverlay = navOverlayFactory.Create();
        foreach (var tab in Tabs) navPanels.Add(CreateTab(tab));
        for (int i = 0; i < navPanels.Count; i++)
        {
            if (Tabs[i] == currentPanel) navPanels[i].MakeActive(focus?.WithInstructions, skipAnimation: true);
            else navPanels[i].MakeInactive(skipAnimation: true);
        }
        trayFocus = navOverlay.RequestButton(Priority: 1, currentPanel);
        NonInteractive = false;
        tutorialTracker.CurrentRequirement.OnValueChanged += UpdateHighlight;
        tutorialTracker.ActivePhase.OnValueChanged += UpdateHighlight;
        UpdateHighlight();
    }

    protected override void Destroyed()
    {
        LensUtilities.FlushLens(ref greetingHideLens);
        tutorialTracker.CurrentRequirement.OnValueChanged -= UpdateHighlight;
        tutorialTracker.ActivePhase.OnValueChanged -= UpdateHighlight;
    }

    protected override void Frame()
    {
        // While a window is open, Escape belongs to that window.
        if (World.Input.KeysPressed.Contains(Key.Escape) && AtRoot && !backButtonController.HideLenses.AnyLensesExist() && bannerService.Value.IsFinished)
            leaveGameModal.Value.OpenModal();
    }

    /// <summary>Points at the tab that the tutorial wants opened, and locks the others.</summary>
    void UpdateHighlight()
    {
        wantedPanel = tutorialTracker.ActivePhase.Current == null ? null : tutorialTracker.GetActiveBeg<TutorialBegNavigateToMenuTab>()?.Tab;
        currentHighlight.UpdateValue(wantedPanel != null && wantedPanel != currentPanel);
        navOverlay.ConfigureHighlight(wantedPanel, currentHighlight);
        navOverlay.ConfigureLocks(wantedPanel);
    }

    void Greet(bool isFirstEntry, bool skipsAnnouncements)
    {
        if (!isFirstEntry)
        {
            AskForBirthday();
            return;
        }
        greetingHideLens = backButtonController.RequestHiddenLens();
        titleCardPanel.Value.OnClean += () =>
        {
            var birthdayModal = AskForBirthday();
            if (!skipsAnnouncements) Announce(birthdayModal);
            LensUtilities.FlushLens(ref greetingHideLens);
        };
        titleCardPanel.Value.SetActive(setTo: true, skipIn: true);
    }

    AgeGateModal? AskForBirthday() => _ageGateProfileInterface.UserHasAnsweredAgeGate ? null : _ageGateFactory.Create();

    /// <param name="birthdayModal">The modal that the player must close before anything is announced; null if there is none.</param>
    void Announce(AgeGateModal? birthdayModal) => bannerService.Value.TryCreateBanner().Done(banner =>
    {
        if (birthdayModal == null) banner.Show();
        else birthdayModal.ModalFullyClosed.OnValueChanged += () =>
        {
            if (birthdayModal.ModalFullyClosed.Current) banner.Show();
        };
    });

    INavigablePanel CreateTab(NavigablePanelScriptable tab)
    {
        var panel = instantiator.Copy<INavigablePanel>(tab.PanelTemplate!, Transform);
        panel.ConfigureBreadcrumbPanel(
            [.. tab.NotifyForValue.Select(type => new BreadcrumbListener(breadcrumbManager.GetObservable(type)!, breadcrumbManager.GetSprite(type)))]);
        return panel;
    }

    void UnlockNavigation(INavigablePanel panel)
    {
        panel.OnTransitionComplete -= UnlockNavigation;
        NonInteractive = false;
    }

    IEnumerator Navigate(NavigablePanelScriptable toPanel, float speed)
    {
        using (RequestLens(priority: 1, speed))
        {
            while (TopPanel is { } top)
            {
                if (top.IsFullyActive()) PopPanel();
                yield return null;
            }
        }
        if (currentPanel == toPanel) yield break;
        while (!GetPanel(currentPanel).IsFullyActive()) yield return null;
        ChangePanel(toPanel, additionalConfiguration: null);
    }

    int IndexOf(NavigablePanelScriptable tab)
    {
        for (int i = 0; i < Tabs.Count; i++)
            if (Tabs[i] == tab) return i;
        throw new ArgumentException($"The menu has no tab '{tab.AssetName}'");
    }
}
