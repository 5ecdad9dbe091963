using System.Collections;

namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Plays authored lines once the loading screen is gone, for scenes that are entered in the usual way.</summary>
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
