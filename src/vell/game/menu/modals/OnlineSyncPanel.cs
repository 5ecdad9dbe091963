using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Vell.Game.Menu;

/// <summary>Blocks all touches while the game waits for the server, and covers the screen if that takes longer.</summary>
public sealed class OnlineSyncPanel : FrontWindow, ISessionRequestInputBlocker
{
    public const string Template = "Prefabs/UI/OnlineSyncPanel";
    internal const string IsShown = "Active", Covers = "Covers";
    const string ShownState = "SequencePanelActive", HiddenState = "SequencePanelInactive";

    [Authored] public Animator PanelAnimator = null!;
    [Authored] public CanvasGroup interactionGroup = null!;

    readonly LensManager<Lens> activityLenses = new();

    public bool IsFullyOnscreen => !PanelAnimator.IsInTransition() && PanelAnimator.IsInState(ShownState);
    public bool IsFullyOffscreen => !PanelAnimator.IsInTransition() && PanelAnimator.IsInState(HiddenState);

    // Touches are blocked anyway. Most responses arrive so soon that tabs and buttons would only flicker.
    protected internal override bool LocksBelow => false;

    /// <param name="coversAtOnce">Whether to cover the screen immediately, because something changes behind the panel that the player shouldn't see.</param>
    public void RequestPanelForPromise(IPromise withPromise, bool coversAtOnce = false)
    {
        if (coversAtOnce) PanelAnimator.SetBool(Covers, true);
        Snitch.LogColor("lime", "Requesting sync panel!");
        var lens = activityLenses.CreateLens();
        withPromise.Always(() =>
        {
            Snitch.LogColor("lime", "Finished request for sync panel!");
            lens.Finish();
            Refresh();
        });
        Refresh();
    }

    public void BlockInputForRequest(SessionRequest request) => RequestPanelForPromise(request.ResponsePromise);

    void Refresh()
    {
        if (!this.IsAlive()) return;
        bool isBusy = activityLenses.AnyLensesExist();
        PanelAnimator.SetBool(IsShown, isBusy);
        if (!isBusy) PanelAnimator.SetBool(Covers, false);
        interactionGroup.BlocksRaycasts = isBusy;
        if (isBusy) EnterForeground();
        else LeaveForeground();
    }
}
