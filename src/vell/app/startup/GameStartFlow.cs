using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Tutorial;

namespace Vell.App;

/// <summary>Makes a running game of what the start has gathered: the player's profile first, then the first scene.</summary>
public sealed class GameStartFlow : Component
{
    [Inject] readonly AsyncLoadManager sceneLoader = null!;
    [Inject] readonly ILoadingScreen loadingScreen = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly PlayerSessionInitResult sessionInitResult = null!;
    [Inject] readonly RetrievedProfileApplier profileApplier = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly VellGameDataUpgrader gameDataUpgrader = null!;
    [Inject] readonly SparringBattles sparringBattles = null!;
    [Inject] readonly Destination destination = null!;

    protected override void Start() => StartRoutine(Run());

    IEnumerator Run()
    {
        using var covered = loadingScreen.CreateLens();
        profileApplier.ApplyProfileItems(sessionInitResult.ProfileItems);
        tutorialTracker.Initialize();
        if (sessionInitResult.IsNewUser)
        {
            var profile = profileInterface.ApplyStartingProfile();
            yield return profile.ToYieldInstruction();
            // The player has heard of it and nothing is stored: the next start tries again.
            if (profile.IsRejected()) yield break;
        }

        var upgrade = gameDataUpgrader.ProcessUpgrades();
        yield return upgrade.ToYieldInstruction();
        if (upgrade.IsRejected()) Snitch.LogError("Game Data Upgrade process failed!");
        else if (upgrade.Result)
        {
            signalBus.Fire<RequestRestartGameSignal>();
            yield break;
        }
        sparringBattles.Begin();
        yield return LoadIntoScene(destination.SceneName);
    }

    IEnumerator LoadIntoScene(string sceneName)
    {
        // This begins while its own scene is still being loaded.
        while (!loadingScreen.IsDisplayingLoadScreen || !sceneLoader.CanBeginAsyncLoad) yield return null;
        yield return sceneLoader.TryLoadSceneAdditiveAsync(sceneName, makeActive: true);
    }
}
