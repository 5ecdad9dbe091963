namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Plays authored lines of dialogue as soon as it starts.</summary>
public sealed class DialogQueueTest : DialogScript
{
    [Authored] public List<TestDialog> dialogs = [];

    protected override void Start() => StartRoutine(Play(dialogs));

    public sealed class TestDialog : Line
    {
        // The same as the lower-case CharacterPortraitId.Left: speakers stand on the left unless this is exactly CharacterPortraitId.Right.
        public TestDialog() => OrientedLeft = "Left";
    }
}
