using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.App;

/// <summary>A part of the start, behind the loading screen. When it fails, the player hears of it before the screen that stays, and begins anew.</summary>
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

    /// <summary>For when somebody else has told the player.</summary>
    protected void KeepLoadingScreen() => loadingScreenLens ??= loadingPanel.CreateLens(forceFadeIn: true);

    IEnumerator RunBehindLoadingScreen()
    {
        using var covered = loadingPanel.CreateLens(forceFadeIn: true);
        var steps = StartRoutine(Run());
        while (steps.IsRunning) yield return null;
        if (!steps.IsDone) Fail((int)ProfileStatusCode.Unknown);
    }
}
