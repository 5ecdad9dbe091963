using System.Collections;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>
/// The game's loading screen, visible while a lens of it exists. Coroutines should take their lens with <c>using</c>, so that it's finished even if
/// their scene is unloaded halfway.
/// </summary>
public sealed class LoadingPanel : FrontWindow, ILoadingScreen
{
    internal const string Shown = "SequencePanelActive", Hidden = "SequencePanelInactive", IsShown = "Active";
    internal const string Bar = "LoadingBar", InformationHidden = "FadedOut", InformationShown = "FadedIn", ShowsInformation = "FadeIn";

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

    public bool IsDisplayingLoadScreen => IsResting(Shown);
    public bool IsOffscreen => IsResting(Hidden);

    public ILens CreateLens() => CreateLens(false);

    /// <param name="forceFadeIn">Whether the panel is fully visible when this returns.</param>
    public ILens CreateLens(bool forceFadeIn)
    {
        Initialize();
        var lens = displayLenses.CreateLens();
        if (!forceFadeIn) return lens;
        PanelAnimator.Play(Shown);
        PanelAnimator.Evaluate(0);
        return lens;
    }

    public ILens ShowLoadingInformation()
    {
        Initialize();
        var lens = loadingInformationLenses.CreateLens();
        LoadingAnimator.SetBool(ShowsInformation, true);
        lens.Always(() => LoadingAnimator.SetBool(ShowsInformation, loadingInformationLenses.AnyLensesExist()));
        return lens;
    }

    public void SetLoadingInformation(ILoadingInformation loadingInformation)
    {
        Unfollow();
        this.loadingInformation = loadingInformation;
        Follow();
    }

    public void RemoveLoadingInformation()
    {
        Unfollow();
        loadingInformation = null;
        LoadingMessage.Text = "";
    }

    protected override void InitializedThenEnabled()
    {
        displayLenses.OnLensesChanged += Lenses_OnLensesChanged;
        if (displayLenses.AnyLensesExist()) Lenses_OnLensesChanged();
        LoadingAnimator.Play(InformationHidden, layer: 1, normalizedTime: 1);
        Follow();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        displayLenses.OnLensesChanged -= Lenses_OnLensesChanged;
        Unfollow();
    }

    bool IsResting(string state)
    {
        Initialize();
        return PanelAnimator.IsInState(state) && !PanelAnimator.IsInTransition();
    }

    void Lenses_OnLensesChanged()
    {
        StopRoutine(delayThenUpdate);
        delayThenUpdate = null;
        if (displayLenses.AnyLensesExist()) Show(true);
        else StartRoutine(ref delayThenUpdate, DelayThenUpdate());
    }

    /// <summary>Waits two frames before the panel disappears, so that another lens can take over from the last one.</summary>
    IEnumerator DelayThenUpdate()
    {
        yield return null;
        yield return null;
        Show(displayLenses.AnyLensesExist());
        delayThenUpdate = null;
    }

    void Show(bool isVisible)
    {
        PanelAnimator.SetBool(IsShown, isVisible);
        if (isVisible) EnterForeground();
        else LeaveForeground();
    }

    void Follow()
    {
        if (loadingInformation == null) return;
        loadingInformation.LoadingMessage.OnValueChanged += ShowMessage;
        loadingInformation.LoadingPercentage.OnValueChanged += ShowPercentage;
        ShowMessage();
        ShowPercentage();
    }

    void Unfollow()
    {
        if (loadingInformation == null) return;
        loadingInformation.LoadingMessage.OnValueChanged -= ShowMessage;
        loadingInformation.LoadingPercentage.OnValueChanged -= ShowPercentage;
    }

    void ShowMessage() => LoadingMessage.Text = loadingInformation!.LoadingMessage.Current ?? "";

    void ShowPercentage()
    {
        float from = Math.Max(loadingInformation!.MinLoadPercentageDisplay, 0), to = Math.Min(loadingInformation.MaxLoadPercentageDisplay, 1);
        float progress = from + (to - from) * loadingInformation.LoadingPercentage.Current;
        LoadingAnimator.Play(Bar, normalizedTime: progress);
        percent.Text = Percents.Format(MathF.Floor(progress * 100) / 100);
    }
}
