/*
 * Shows the loading screen while display lenses exist, and the bar with its message while
 * information lenses exist. A change of the display lenses leads to SetVisible, at once if one
 * exists and after a delay if none is left. SetVisible drives the panel's animator and enters or
 * leaves the foreground. Message and percentage come from a replaceable information object through
 * its change events.
 */
using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>
/// The game's loading screen, visible while a lens of it exists. Coroutines should take their lens with <c>using</c>, so that it's finished even if
/// their scene is unloaded halfway.
/// </summary>
public sealed class LoadingPanel : FrontWindow, ILoadingScreen
{
    internal const string ShownState = "SequencePanelActive", HiddenState = "SequencePanelInactive", IsShown = "Active";
    internal const string BarState = "LoadingBar", InformationHiddenState = "FadedOut", InformationShownState = "FadedIn", ShowsInformation = "FadeIn";

    [Authored] public Animator PanelAnimator = null!;

    /// <summary>Layer 0 shows the loading bar, where the time of the state is the progress. Layer 1 fades the bar and the message in and out.</summary>
    [Authored] public Animator LoadingAnimator = null!;
    [Authored] public Label LoadingMessage = null!;
    [Authored] internal Label percent = null!;

    readonly LensManager<Lens> displayLenses = new();
    readonly LensManager<Lens> loadingInformationLenses = new();
    Routine? delayThenUpdate;
    ILoadingInformation? loadingInformation;

    protected internal override bool LocksBelow => false;

    /// <summary>
    /// While the panel fades, both this and IsOffscreen are false, since neither state is at rest
    /// during a transition.
    /// </summary>
    public bool IsDisplayingLoadScreen => IsResting(ShownState);
    public bool IsOffscreen => IsResting(HiddenState);

    public ILens CreateLens() => CreateLens(forceFadeIn: false);

    /// <param name="forceFadeIn">Whether the panel is fully visible when this returns.</param>
    public ILens CreateLens(bool forceFadeIn)
    {
        Initialize();
        var lens = displayLenses.CreateLens();
        if (!forceFadeIn) return lens;
        // Skips the transition. Evaluating zero seconds then applies the state's look at once
        // instead of in a later frame.
        PanelAnimator.Play(ShownState);
        PanelAnimator.Evaluate(seconds: 0);
        return lens;
    }

    public ILens ShowLoadingInformation()
    {
        Initialize();
        var lens = loadingInformationLenses.CreateLens();
        LoadingAnimator.SetBool(ShowsInformation, true);
        // Asks the manager instead of passing false, as another caller may still hold a lens.
        lens.Always(() => LoadingAnimator.SetBool(ShowsInformation, loadingInformationLenses.AnyLensesExist()));
        return lens;
    }

    public void SetLoadingInformation(ILoadingInformation loadingInformation)
    {
        // Must come before the field changes, because Unsubscribe works on the object that the
        // field holds.
        Unsubscribe();
        this.loadingInformation = loadingInformation;
        Subscribe();
    }

    public void RemoveLoadingInformation()
    {
        Unsubscribe();
        loadingInformation = null;
        LoadingMessage.Text = "";
    }

    protected override void InitializedThenEnabled()
    {
        displayLenses.OnLensesChanged += Lenses_OnLensesChanged;
        // Catches up on lenses that were created before the subscription.
        if (displayLenses.AnyLensesExist()) Lenses_OnLensesChanged();
        LoadingAnimator.Play(InformationHiddenState, layer: 1, normalizedTime: 1);
        Subscribe();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        displayLenses.OnLensesChanged -= Lenses_OnLensesChanged;
        Unsubscribe();
    }

    bool IsResting(string state)
    {
        Initialize();
        return PanelAnimator.IsInState(state) && !PanelAnimator.IsInTransition();
    }

    void Lenses_OnLensesChanged()
    {
        // Cancels a hide that is still waiting, so a lens created within the delay keeps the panel
        // up without a flicker.
        StopRoutine(delayThenUpdate);
        delayThenUpdate = null;
        if (displayLenses.AnyLensesExist()) SetVisible(true);
        else StartRoutine(ref delayThenUpdate, UpdateAfterDelay());
    }

    /// <summary>Waits two frames before the panel disappears, so that another lens can take over from the last one.</summary>
    IEnumerator UpdateAfterDelay()
    {
        yield return null;
        yield return null;
        SetVisible(displayLenses.AnyLensesExist());
        delayThenUpdate = null;
    }

    void SetVisible(bool isVisible)
    {
        PanelAnimator.SetBool(IsShown, isVisible);
        // Runs for further lenses too, which moves the panel in front of windows that have since
        // entered the same layer.
        if (isVisible) EnterForeground();
        else LeaveForeground();
    }

    void Subscribe()
    {
        if (loadingInformation == null) return;
        loadingInformation.LoadingMessage.OnValueChanged += ShowMessage;
        loadingInformation.LoadingPercentage.OnValueChanged += ShowPercentage;
        // The events only report later changes, so the current values are shown once here.
        ShowMessage();
        ShowPercentage();
    }

    void Unsubscribe()
    {
        if (loadingInformation == null) return;
        loadingInformation.LoadingMessage.OnValueChanged -= ShowMessage;
        loadingInformation.LoadingPercentage.OnValueChanged -= ShowPercentage;
    }

    void ShowMessage() => LoadingMessage.Text = loadingInformation!.LoadingMessage.Current ?? "";

    void ShowPercentage()
    {
        // The limits are kept within 0 and 1, and the percentage is spread between them: with
        // limits of .2 and .8, a value of .25 gives .2 + .6 * .25 = .35.
        float min = Math.Max(loadingInformation!.MinLoadPercentageDisplay, 0), max = Math.Min(loadingInformation.MaxLoadPercentageDisplay, 1);
        float progress = min + (max - min) * loadingInformation.LoadingPercentage.Current;
        // The state has a speed of 0, so the bar stays at the time that is set here.
        LoadingAnimator.Play(BarState, normalizedTime: progress);
        // Rounds down, so that .999 becomes .99 and the full value appears only at a progress of
        // 1.
        percent.Text = Percents.Format(MathF.Floor(progress * 100) / 100);
    }
}
