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

/// <summary>Makes a running game of what the start has gathered: the player's profile first, then the first scene.</summary>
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
                // Nothing is stored of this player: the next start makes another one.
                KeepLoadingScreen();
                yield break;
            }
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
            signalBus.Fire<RequestRestartGameSignal>();
            yield break;
        }
        destination.Prepare?.Invoke(container);
        if (SkipTutorial() is { } skipped) yield return skipped;
        var chosen = new Deferred<string?>();
        if (debugLaunchConfig is { RequestedMoreOptions: true }) yield return AskTester(chosen);
        else chosen.Resolve(null);
        yield return LoadIntoScene(chosen.Result ?? firstGameScene.Choose());
    }

    /// <summary>As far as a tester wants it; null: not at all.</summary>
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

    IEnumerator AskTester(Deferred<string?> chosen)
    {
        yield return WaitForLoader();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(DebugConfigurationScene.Name, menu => menu.Bind<Deferred<string?>>().ToInstance(chosen));
        yield return chosen.ToYieldInstruction();
        World.Scenes.Unload(World.Scenes.Find(DebugConfigurationScene.Name)!);
    }

    /// <summary>This begins while its own scene is still being loaded.</summary>
    IEnumerator WaitForLoader()
    {
        while (!loadingPanel.IsDisplayingLoadScreen || !sceneLoader.CanBeginAsyncLoad) yield return null;
    }

    IEnumerator LoadIntoScene(string sceneName)
    {
        yield return WaitForLoader();
        yield return sceneLoader.TryLoadSceneAdditiveAsync(sceneName, makeActive: true);
    }
}
