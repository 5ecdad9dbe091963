namespace Kestra.Vantrel.Dialog.Test;

/// <inheritdoc/>
public sealed class DialogQueueTest : DialogScript
{
    [Authored] public List<TestDialog> dialogs = [];

    protected override void Start() => StartRoutine(Play(dialogs));

    public sealed class TestDialog : Line
    {
        public TestDialog() => OrientedLeft = "Left";
    }
}
