using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

// The button's faces, and how each is wiped away by the next. While a finger holds the button, everything pauses.
public sealed partial class ConfirmableCurrencyPurchaseButton
{
    /// <summary>The part of a wipe after which the rest is no longer visible.</summary>
    const float CompleteThreshold = .99f;

    /// <summary>The part of a wipe after which a question can be read.</summary>
    const float ReadableThreshold = .8f;

    /// <summary>Replaces <see cref="TransitionTime"/> for the question, which is thus complete at about the time when it can be answered.</summary>
    const float QuestionTime = .2f;

    [Authored] public WipeFace PriceComp = null!;
    [Authored] public WipeFace ConfirmComp = null!;
    [Authored] public WipeFace FailureComp = null!;
    [Authored] public WipeFace LoadingComp = null!;
    [Authored] public WipeFace SuccessComp = null!;

    /// <summary>In seconds. A wipe takes more than three times as long until it is almost complete.</summary>
    [Authored] public float TransitionTime = .1f;

    Routine? transitionRoutine, danglingRevertRoutine;

    /// <summary>Between 0 and 1.</summary>
    float transitionPercent;

    /// <summary>The face that is visible or appearing, and the one that is disappearing.</summary>
    ConfirmableButtonState targetState, danglingState = ConfirmableButtonState.NULL;

    float GetTransitionTime(ConfirmableButtonState state) => state == ConfirmableButtonState.CONFIRM ? QuestionTime : TransitionTime;

    bool IsHeld => Button.State == SelectableState.Pressed;

    /// <param name="revertAfter">Seconds until the price returns by itself; null if it doesn't.</param>
    /// <param name="start">The part of the wipe that is already done.</param>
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
        var (previousFace, nextFace) = (FaceOf(danglingState), FaceOf(to));
        bool isReturning = to == ConfirmableButtonState.INITIAL;
        for (float velocity = 0; transitionPercent < CompleteThreshold;)
        {
            if (!IsHeld || !Button.Interactable)
                transitionPercent = SpringDamping.SmoothFloat(transitionPercent, 1, ref velocity, GetTransitionTime(to), SpringDamping.NoSpeedLimit, World.Time.Delta);
            previousFace.Show(1 - transitionPercent, !isReturning);
            nextFace.Show(transitionPercent, isReturning);
            yield return null;
        }
        previousFace.Show(0);
        nextFace.Show(1);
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
        if (danglingState == ConfirmableButtonState.NULL) StartRoutine(ref transitionRoutine, Wipe(ConfirmableButtonState.INITIAL, start: 0));
    }

    void RevertIfInactive()
    {
        if (!Button.Interactable && targetState != ConfirmableButtonState.INITIAL)
            StartRoutine(ref transitionRoutine, Wipe(ConfirmableButtonState.INITIAL, start: 0));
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
