using System.Collections;

namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Plays authored dialogue lines without needing the rest of the game.</summary>
public abstract class DialogScript : Component
{
    [Inject] readonly DialogQueue queue = null!;

    /// <summary>An authored line of dialogue.</summary>
    public abstract class Line
    {
        [Authored] public string MarkupText = "";
        [Authored] public string CharacterId = "";

        /// <summary>Seconds to wait after the previous line was enqueued.</summary>
        [Authored] public float DelayBeforeEnqueuing;

        /// <summary>In seconds. With 0 the line waits for the player.</summary>
        [Authored] public float MaxDuration;

        /// <summary>Whether the line ends the current one early and skips all that are waiting.</summary>
        [Authored] public bool Interrupts;

        /// <summary>The side on which the speaker stands.</summary>
        [Authored] public string OrientedLeft = CharacterPortraitId.Left;
        [Authored] public bool PausesGame;
        [Authored] public bool SmallSpeaker;

        internal DialogPayload ToPayload() => new(
            BlocksAdvancement: false, PausesGame, SmallSpeaker, MaxDuration > 0 ? MaxDuration : null,
            new BasicActionResponse<DialogMarkupText, CharacterPortraitId>(new(MarkupText), new(CharacterId, OrientedLeft)));
    }

    protected IEnumerator Play(IEnumerable<Line> lines)
    {
        float secondsSincePreviousLine = 0;
        foreach (var line in lines)
        {
            for (; line.DelayBeforeEnqueuing > secondsSincePreviousLine; secondsSincePreviousLine += World.Time.UnscaledDelta) yield return null;
            if (line.Interrupts) queue.EnqueueInterruptingDialog(line.ToPayload());
            else queue.EnqueueDialog(line.ToPayload());
            secondsSincePreviousLine = 0;
        }
    }
}
