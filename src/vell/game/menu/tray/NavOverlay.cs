/*
 * Fills the tray with a button for each tab and settles competing requests about it. Callers get a
 * lens from RequestTray or RequestButton; UpdateTray and UpdateSelection then take the winner by
 * priority and pass its wishes to the animator, the canvas group and the buttons. The foreground
 * can also make the tray unusable, whatever the winner asks. Methods that need the buttons call
 * Initialize first, because navButtons is filled only in Initialized.
 */
using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>The tray with the menu's tabs at the bottom of the screen. It is visible only while a screen requests it.</summary>
public sealed class NavOverlay : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/NavOverlay", IsUp = "Active", UpState = "NavOverlayTrayActive";

    [Authored] public Transform NavTray = null!;
    [Authored] public CanvasGroup TrayGroup = null!;
    [Authored] public Animator NavOverlayAnimator = null!;

    /// <summary>Copied for each tab but the last, which uses the original.</summary>
    [Authored] public NavigationTrayButton NavButton = null!;

    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;
    [Inject] readonly Foreground foreground = null!;
    [InjectOptional] readonly PanelNavigationController? navController;

    readonly LensManager<NavTrayOverrideLens> navTrayManager = new();
    readonly LensManager<NavTrayButtonFocusLens> trayFocusLenses = new();
    readonly List<NavigationTrayButton> navButtons = [];
    Routine? trayAnimation;

    public NavTrayOverrideLens RequestTray(int Priority, bool ShowTray, bool IsInteractable)
    {
        Initialize();
        var lens = navTrayManager.CreateLens();
        (lens.Priority, lens.ShowTray, lens.IsInteractable) = (Priority, ShowTray, IsInteractable);
        lens.Always(UpdateTray);
        UpdateTray();
        return lens;
    }

    /// <param name="Target">The tab that stands out; null for none.</param>
    public NavTrayButtonFocusLens RequestButton(int Priority, NavigablePanelScriptable? Target)
    {
        Initialize();
        var lens = trayFocusLenses.CreateLens();
        (lens.Priority, lens.Target) = (Priority, Target);
        lens.Always(UpdateSelection);
        UpdateSelection();
        return lens;
    }

    /// <summary>Null if the tray has no such tab.</summary>
    public UIRect? GetTrayButtonTransform(NavigablePanelScriptable? tab) => FindButton(tab)?.Transform as UIRect;

    public void TriggerTrayButtonBounce(NavigablePanelScriptable? tab) => FindButton(tab)?.Bounce();

    /// <summary>Points a finger at one tab while the value is true. Null turns this off.</summary>
    public void ConfigureHighlight(NavigablePanelScriptable? tab, IDiscernibleValue<bool>? highlight)
    {
        Initialize();
        // Buttons other than the chosen one get null, which clears a highlight set by an earlier
        // call.
        foreach (var button in navButtons) button.ConfigureHighlight(button.Panel == tab ? highlight : null);
    }

    /// <summary>Locks all tabs but one. Null unlocks all of them.</summary>
    public void ConfigureLocks(NavigablePanelScriptable? exceptFor)
    {
        Initialize();
        foreach (var button in navButtons) button.IsLocked = exceptFor != null && button.Panel != exceptFor;
    }

    protected override void Initialized()
    {
        // Without a navigation controller, the tray still shows the tabs, taken from the database.
        var tabs = navController?.Tabs ?? panels.AllPanels;
        for (int i = 0; i < tabs.Count; i++)
        {
            bool isLast = i == tabs.Count - 1;
            // The original is set up last, so the copies are made from a button that has no panel
            // or listeners yet. With three tabs, two copies come first and the original becomes
            // the third.
            var button = isLast ? NavButton : instantiator.Copy(NavButton, NavTray);
            button.Transform.SetAsLastSibling();
            button.SetupButton(tabs[i]);
            navButtons.Add(button);
        }
        foreground.OnChange += UpdateTray;
        UpdateTray();
        UpdateSelection();
    }

    protected override void Destroyed() => foreground.OnChange -= UpdateTray;

    NavigationTrayButton? FindButton(NavigablePanelScriptable? panel)
    {
        Initialize();
        return navButtons.Find(button => button.Panel == panel);
    }

    void UpdateTray()
    {
        // Lenses belong to their requesters, so an update may arrive after the tray is gone.
        if (!this.IsAlive()) return;
        var winner = navTrayManager.Winner(static lens => lens.Priority);
        bool isShown = winner is { ShowTray: true };
        // Must run before SetBool below, which clears the flag that this reads. A repeated update
        // during the slide finds the flag already false and doesn't play the sound again.
        if (!isShown && NavOverlayAnimator.IsInState(UpState) && NavOverlayAnimator.GetBool(IsUp))
            uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.MenuSlideOut);
        NavOverlayAnimator.SetBool(IsUp, isShown);
        // Without any request, winner is null and both patterns are false, so the tray is hidden
        // and ignores touches.
        bool isInteractable = winner is { IsInteractable: true } && !foreground.LocksBelow;
        TrayGroup.Interactable = TrayGroup.BlocksRaycasts = isInteractable;
        // Ends a wait from an earlier update, which could otherwise enable the buttons after the
        // tray was hidden or locked.
        StopRoutine(trayAnimation);
        if (isShown && isInteractable) StartRoutine(ref trayAnimation, EnableButtonsWhenUp());
        else UpdateButtons(isInUse: false);
    }

    /// <summary>
    /// The buttons count as in use only once the slide is over, so a pointing finger isn't created
    /// while its tab still moves.
    /// </summary>
    IEnumerator EnableButtonsWhenUp()
    {
        while (!NavOverlayAnimator.IsInState(UpState) || NavOverlayAnimator.IsInTransition()) yield return null;
        UpdateButtons(isInUse: true);
    }

    void UpdateButtons(bool isInUse)
    {
        foreach (var button in navButtons) button.UpdateTrayState(isInUse);
    }

    void UpdateSelection()
    {
        var winner = trayFocusLenses.Winner(static lens => lens.Priority);
        // A winner without a target selects no tab, because each button got its panel in
        // Initialized.
        foreach (var button in navButtons) button.SetSelected(winner != null && winner.Target == button.Panel);
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public NavOverlay Create() => instantiator.Copy<NavOverlay>(Template);
    }
}
