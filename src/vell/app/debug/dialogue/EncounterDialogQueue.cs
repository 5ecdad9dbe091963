using System.Collections;

namespace Kestra.Vantrel.Dialog.Test;

/// <summary>The same for scenes that are entered in the usual way: it waits until the loading screen is gone.</summary>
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
