using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Vell.Game.Menu;

/// <summary>Covers the screen and takes all touches while the game waits for the server.</summary>
public sealed class OnlineSyncPanel : FrontWindow, ISessionRequestInputBlocker
{
    public const string Template = "Prefabs/UI/OnlineSyncPanel";
    const string IsShown = "Active", Shown = "SequencePanelActive", Hidden = "SequencePanelInactive";

    [Authored] public Animator PanelAnimator = null!;
    [Authored] public CanvasGroup interactionGroup = null!;

    readonly LensManager<Lens> activityLenses = new();

    public bool IsFullyOnscreen => !PanelAnimator.IsInTransition() && PanelAnimator.IsInState(Shown);
    public bool IsFullyOffscreen => !PanelAnimator.IsInTransition() && PanelAnimator.IsInState(Hidden);

    protected internal override bool LocksBelow => false;

    public void RequestPanelForPromise(IPromise withPromise)
    {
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
        interactionGroup.BlocksRaycasts = isBusy;
        if (isBusy) ComeForward();
        else StepBack();
    }
}
