/*
 * Runs one rollout at a time, as a coroutine that raises the number of visible letters frame by
 * frame. A stored promise marks the rollout as running. Completion, replacement, clearing and
 * deactivation all end in ResolveRollout, which settles the promise and thereby raises
 * OnMessageDone.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel.Dialog;

/// <summary>Reveals a text letter by letter, even while the game is paused.</summary>
public sealed class TextDisplayer : Component
{
    [Authored] public Label message = null!;

    /// <summary>In seconds per letter.</summary>
    [Authored] public float textRolloutSpeed = .025f;
    [Authored] public ActionResponseEvent OnMessageAppear = new();
    [Authored] public ActionResponseEvent OnMessageDone = new();

    /// <summary>Raised at most once a frame.</summary>
    [Authored] public ActionResponseEvent OnCharacterAppear = new();

    Routine? rolloutRoutine;
    Deferred? rollingOutDeferred;
    bool flagFinishRollout;

    /// <summary>Starts to reveal a text. The promise resolves once the text is complete or has been replaced.</summary>
    public IPromise Populate(DialogMarkupText data)
    {
        AbortRollout();
        var deferred = rollingOutDeferred = new();
        // Attached before the coroutine starts, because a text of at most one letter skips the
        // loop and resolves without waiting for a frame.
        deferred.Always(() => OnMessageDone.Invoke(new EmptyActionResponse()));
        StartRoutine(ref rolloutRoutine, RollOut(data.Text, deferred));
        return deferred;
    }

    public void PopulateInstantly(DialogMarkupText data)
    {
        AbortRollout();
        (message.Text, message.MaxVisibleCharacters) = (data.Text, int.MaxValue);
    }

    public void Clear()
    {
        AbortRollout();
        message.Text = "";
    }

    /// <summary>Reveals the rest of the text in the next frame.</summary>
    public void FinishRollout() => flagFinishRollout = rollingOutDeferred != null;

    public void AbortRollout()
    {
        StopRoutine(rolloutRoutine);
        ResolveRollout();
    }

    protected override void Deactivated() => AbortRollout();

    IEnumerator RollOut(string text, Deferred deferred)
    {
        OnMessageAppear.Invoke(new EmptyActionResponse());
        message.Text = text;
        int total = message.CharacterCount;
        float position = 1;
        message.MaxVisibleCharacters = 1;
        while (position < total)
        {
            yield return null;
            int previousPosition = (int)position;
            // At .025 seconds per letter, a frame of .01 seconds adds .4: the position goes from 1
            // to 1.4, 1.8 and 2.2, so the second letter appears in the third frame.
            position = flagFinishRollout ? total : Math.Min(total, position + World.Time.UnscaledDelta / textRolloutSpeed);
            if ((int)position > previousPosition) OnCharacterAppear.Invoke(new EmptyActionResponse());
            message.MaxVisibleCharacters = (int)position;
        }
        // An event handler may have started another rollout in the meantime, whose promise must
        // stay pending.
        if (rollingOutDeferred == deferred) ResolveRollout();
    }

    void ResolveRollout()
    {
        // The fields are cleared before resolving, because a callback of the promise may start a
        // new rollout, whose state would otherwise be wiped.
        var deferred = rollingOutDeferred;
        (rollingOutDeferred, flagFinishRollout) = (null, false);
        deferred?.Resolve();
    }
}
