using System.Collections;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>
/// A full-screen card that announces something. The player follows or dismisses it; only the first of these counts, then the card destroys itself.
/// </summary>
public sealed class LiveOpsBanner : FrontWindow
{
    /// <summary>How long the tapped button stays visible, in real seconds.</summary>
    const float EngageTime = .1f;

    /// <summary>The animator's parameter that hides the banner.</summary>
    [Authored, LimitAnimParameter(LimitAnimParameterType.Bool)] public AnimParameterSelector IsHidden = null!;
    [Authored] public AnimStateHandle ShownState = null!;
    [Authored] public AnimStateHandle HiddenState = null!;
    [Authored] public CanvasGroup InteractionGroup = null!;

    [Inject] readonly List<ILiveOpsBannerLifetimeListener> lifetimeListeners = [];

    readonly Deferred isFinished = new();
    bool hasShown, hasFinished;

    /// <summary>Resolved if the player followed the banner, rejected if it was dismissed, in both cases once it is no longer visible.</summary>
    public IPromise EngagePromise => isFinished;

    public void Show()
    {
        Initialize();
        if (hasShown) return;
        hasShown = true;
        EnterForeground();
        StartRoutine(ShowRoutine());
    }

    public void Engage() => Finish(resolve: true);
    public void Finish() => Finish(resolve: false);

    protected override void Initialized()
    {
        InteractionGroup.Interactable = false;
        IsHidden.ApplyBool(true);
    }

    protected internal override void EscapePressed() => Finish();

    void Finish(bool resolve)
    {
        if (hasFinished) return;
        hasShown = hasFinished = true;
        StartRoutine(FinishRoutine(resolve));
    }

    IEnumerator ShowRoutine()
    {
        IsHidden.ApplyBool(false);
        while (!ShownState.IsInSelectedState) yield return null;
        // The banner may have been dismissed while it was still appearing.
        if (!hasFinished) InteractionGroup.Interactable = true;
    }

    IEnumerator FinishRoutine(bool resolve)
    {
        InteractionGroup.Interactable = false;
        if (resolve) yield return new WaitRealSeconds(EngageTime);
        IsHidden.ApplyBool(true);
        while (!HiddenState.IsInSelectedState) yield return null;
        if (resolve) isFinished.Resolve();
        else isFinished.Reject(new("User canceled"));
        foreach (var listener in lifetimeListeners) listener.BeforeFinish();
        Object.Destroy();
    }

    public sealed class Factory : Factory<LiveOpsBanner>;
}
