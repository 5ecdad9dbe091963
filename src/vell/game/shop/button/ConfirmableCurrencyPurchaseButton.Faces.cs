using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

// The faces, and how one is wiped away by the next. A finger on the button holds everything.
public sealed partial class ConfirmableCurrencyPurchaseButton
{
    /// <summary>From here on the rest of the way is not seen.</summary>
    const float CompleteThreshold = .99f;

    /// <summary>From here on a question can be read.</summary>
    const float ReadableThreshold = .8f;

    /// <summary>As <see cref="TransitionTime"/>: the question is there at about the time from which on it can be answered.</summary>
    const float QuestionTime = .2f;

    [Authored] public WipeFace PriceComp = null!;
    [Authored] public WipeFace ConfirmComp = null!;
    [Authored] public WipeFace FailureComp = null!;
    [Authored] public WipeFace LoadingComp = null!;
    [Authored] public WipeFace SuccessComp = null!;

    /// <summary>Seconds; a wipe comes nearly to its end in four times as many.</summary>
    [Authored] public float TransitionTime = .1f;

    Routine? transitionRoutine, danglingRevertRoutine;
    float transitionPercent;

    /// <summary>The face that shows or is coming, and the one that is leaving.</summary>
    ConfirmableButtonState targetState, danglingState = ConfirmableButtonState.NULL;

    float GetTransitionTime(ConfirmableButtonState state) => state == ConfirmableButtonState.CONFIRM ? QuestionTime : TransitionTime;

    bool IsHeld => Button.State == SelectableState.Pressed;

    /// <param name="revertAfter">Seconds until the price comes back by itself; null: it doesn't.</param>
    /// <param name="start">The part of the way that is done already.</param>
    void Show(ConfirmableButtonState state, float? revertAfter = null, float start = 0)
    {
        StopRoutines();
        StartRoutine(ref transitionRoutine, Wipe(state, start));
        if (revertAfter is { } seconds) StartRoutine(ref danglingRevertRoutine, RevertAfter(GetTransitionTime(state) + seconds));
    }

    void ShowPriceAtOnce()
    {
        StopRoutines();
        (targetState, danglingState) = (ConfirmableButtonState.INITIAL, ConfirmableButtonState.NULL);
        ShowOnly(targetState);
        UpdateConfirm();
    }

    void ShowOnly(ConfirmableButtonState state)
    {
        for (var face = ConfirmableButtonState.INITIAL; face < ConfirmableButtonState.NULL; face++) FaceOf(face).Show(face == state ? 1 : 0);
    }

    IEnumerator Wipe(ConfirmableButtonState to, float start)
    {
        ShowOnly(targetState);
        (danglingState, targetState, transitionPercent) = (targetState, to, start);
        UpdateConfirm();
        var (leaving, coming) = (FaceOf(danglingState), FaceOf(to));
        bool isWayBack = to == ConfirmableButtonState.INITIAL;
        for (float velocity = 0; transitionPercent < CompleteThreshold;)
        {
            if (!IsHeld || !Button.Interactable)
                transitionPercent = SpringDamping.SmoothFloat(transitionPercent, 1, ref velocity, GetTransitionTime(to), 0, World.Time.Delta);
            leaving.Show(1 - transitionPercent, !isWayBack);
            coming.Show(transitionPercent, isWayBack);
            yield return null;
        }
        leaving.Show(0);
        coming.Show(1);
        danglingState = ConfirmableButtonState.NULL;
        onFullyEnteredState?.Invoke(to);
        RevertIfInactive();
    }

    IEnumerator RevertAfter(float seconds)
    {
        while (seconds > 0)
        {
            if (!IsHeld) seconds -= World.Time.Delta;
            yield return null;
        }
        if (danglingState == ConfirmableButtonState.NULL) StartRoutine(ref transitionRoutine, Wipe(ConfirmableButtonState.INITIAL, 0));
    }

    void RevertIfInactive()
    {
        if (!Button.Interactable && targetState != ConfirmableButtonState.INITIAL)
            StartRoutine(ref transitionRoutine, Wipe(ConfirmableButtonState.INITIAL, 0));
    }

    void StopRoutines()
    {
        StopRoutine(transitionRoutine);
        StopRoutine(danglingRevertRoutine);
    }

    void UpdateConfirm() => isVisualizingConfirm.UpdateValue(targetState is ConfirmableButtonState.CONFIRM or ConfirmableButtonState.LOADING);

    WipeFace FaceOf(ConfirmableButtonState state) => state switch
    {
        ConfirmableButtonState.CONFIRM => ConfirmComp,
        ConfirmableButtonState.FAILED => FailureComp,
        ConfirmableButtonState.LOADING => LoadingComp,
        ConfirmableButtonState.SUCCESS => SuccessComp,
        _ => PriceComp,
    };
}
