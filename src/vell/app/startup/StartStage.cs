using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.App;

/// <summary>A part of the start behind the loading screen. If it fails, the loading screen stays, the player is told, and the game starts again.</summary>
public abstract class StartStage : Component
{
    [Inject] protected readonly AsyncLoadManager sceneLoader = null!;
    [Inject] protected readonly LoadingPanel loadingPanel = null!;
    [Inject] protected readonly SignalBus signalBus = null!;
    [Inject] readonly IUnrecoverableErrorHandler unrecoverableErrorHandler = null!;

    ILens? loadingScreenLens;

    protected abstract IEnumerator Run();

    protected override void Start() => StartRoutine(RunBehindLoadingScreen());

    protected override void Destroyed() => LensUtilities.FlushLens(ref loadingScreenLens);

    protected void Fail(int statusCode)
    {
        KeepLoadingScreen();
        unrecoverableErrorHandler.HandleUnrecoverableError(statusCode);
    }

    /// <summary>Keeps the loading screen after a failure that the player has already been told of.</summary>
    protected void KeepLoadingScreen() => loadingScreenLens ??= loadingPanel.CreateLens(forceFadeIn: true);

    IEnumerator RunBehindLoadingScreen()
    {
        using var loadingLens = loadingPanel.CreateLens(forceFadeIn: true);
        var steps = StartRoutine(Run());
        while (steps.IsRunning) yield return null;
        // An exception stops the coroutine before its end.
        if (!steps.IsDone) Fail((int)ProfileStatusCode.Unknown);
    }
}
