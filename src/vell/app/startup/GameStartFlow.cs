using System.Collections;
using Kestra.Vantrel.UserAttribution;
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Framework.Data;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Tutorial;

namespace Vell.App;

/// <summary>The last part of the start: applies the player's profile and then loads the first scene.</summary>
public sealed class GameStartFlow : StartStage
{
    [Inject] readonly PlayerSessionInitResult sessionInitResult = null!;
    [Inject] readonly RetrievedProfileApplier profileApplier = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly VellGameDataUpgrader gameDataUpgrader = null!;
    [Inject] readonly Destination destination = null!;
    [Inject] readonly Container container = null!;
    [Inject] readonly FirstGameScene firstGameScene = null!;
    [Inject] readonly VellSaveManager saveManager = null!;
    [Inject] readonly IPromise<UserAttributionDetails> promiseAttribDetails = null!;
    [InjectOptional] readonly DebugLaunchConfig? debugLaunchConfig;

    protected override IEnumerator Run()
    {
        profileApplier.ApplyProfileItems(sessionInitResult.ProfileItems);
        tutorialTracker.Initialize();
        if (sessionInitResult.IsNewUser)
        {
            var profile = profileInterface.ApplyStartingProfile();
            yield return profile.ToYieldInstruction();
            if (profile.IsRejected())
            {
                // Nothing has been stored for this player, so the next start creates a new one.
                KeepLoadingScreen();
                yield break;
            }
            // Inorganic players came from an advertising campaign.
            promiseAttribDetails.Done(details =>
            {
                if (details.Status == UserAttributionStatus.Inorganic) profileInterface.SetUserTag(VellUserTag.inorganic);
            });
        }

        var upgrade = gameDataUpgrader.ProcessUpgrades();
        yield return upgrade.ToYieldInstruction();
        if (upgrade.IsRejected()) Snitch.LogError("Game Data Upgrade process failed!");
        else if (upgrade.Result)
        {
            // The upgraded data is only used after a restart.
            signalBus.Fire<RequestRestartGameSignal>();
            yield break;
        }
        // A developer's tool that has opened a certain scene also chooses what it shows, such as the galaxy of the star map. Null in a normal start.
        destination.PrepareScene?.Invoke(container);
        if (SkipTutorial() is { } skipRoutine) yield return skipRoutine;
        // Rejected if nobody has chosen a scene. Its result is then null.
        var sceneChoice = new Deferred<string?>();
        if (debugLaunchConfig is { RequestedMoreOptions: true }) yield return AskTester(sceneChoice);
        else sceneChoice.Reject(new("No first game scene override source"));
        yield return LoadIntoScene(sceneChoice.Result ?? firstGameScene.Choose());
    }

    /// <summary>Skips as much of the tutorial as a tester has chosen. Returns null if nothing is skipped.</summary>
    IEnumerator? SkipTutorial() => debugLaunchConfig?.SaveProfileOption switch
    {
        SaveProfileOption.StartAfterTutorial => Skip(tutorialTracker.ForceFinishAllPhases),
        SaveProfileOption.StartAfterFirstCombat => Skip(tutorialTracker.ForceFinishFirstPhase),
        _ => null,
    };

    IEnumerator Skip(Func<IPromise> finishPhases)
    {
        using var deferredSave = saveManager.RequestDeferredSave();
        var skip = finishPhases();
        yield return skip.ToYieldInstruction();
        if (skip.IsRejected()) Snitch.LogError("Tutorial Skip Unsucessful: " + skip.Error?.Message);
        else Snitch.Log("Tutorial Skip: Success");
    }

    IEnumerator AskTester(Deferred<string?> sceneChoice)
    {
        yield return WaitForLoader();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(DebugConfigurationScene.Name, menu => menu.Bind<Deferred<string?>>().ToInstance(sceneChoice));
        yield return sceneChoice.ToYieldInstruction();
        World.Scenes.Unload(World.Scenes.Find(DebugConfigurationScene.Name)!);
    }

    /// <summary>Waits until another scene can be loaded, because this flow begins while its own scene is still loading.</summary>
    IEnumerator WaitForLoader()
    {
        while (!loadingPanel.IsDisplayingLoadScreen || !sceneLoader.CanBeginAsyncLoad) yield return null;
    }

    IEnumerator LoadIntoScene(string sceneName)
    {
        yield return WaitForLoader();
        var load = sceneLoader.TryLoadSceneAdditiveAsync(sceneName, makeActive: true);
        // By the next frame, the load has progressed. An empty bar before that would flicker if the bar of a long download is still fading out.
        yield return null;
        var progress = new LoadingInformation { MaxLoadPercentageDisplay = 1 };
        loadingPanel.SetLoadingInformation(progress);
        while (load.KeepWaiting)
        {
            // A load stays at 0.9 until the scene is activated.
            progress.LoadingPercentage.UpdateValue(load.Progress / .9f);
            yield return null;
        }
        loadingPanel.RemoveLoadingInformation();
    }
}
