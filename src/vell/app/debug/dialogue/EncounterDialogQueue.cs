using System.Collections;

namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Like <see cref="DialogQueueTest"/>, but waits until the loading screen is gone, if there is one.</summary>
public sealed class EncounterDialogQueue : DialogScript
{
    [Authored] public List<TestDialog> dialogs = [];
    [InjectOptional] readonly ILoadingScreen? loadingScreen;

    protected override void Start() => StartRoutine(WaitAndPlay());

    IEnumerator WaitAndPlay()
    {
        while (loadingScreen is { IsOffscreen: false }) yield return null;
        yield return Play(dialogs);
    }

    public sealed class TestDialog : Line;
}
