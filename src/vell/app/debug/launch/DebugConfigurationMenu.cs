/*
 * Settles the injected deferred that decides the game's first scene: Launch rejects it, which
 * means no override, and the other two choices resolve it with a scene path. Grants go through the
 * profile interface instead and report to the status label, so they leave the deferred pending and
 * can precede the choice.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Gives a tester every alien, hero and crystal, and chooses the first scene. Only the first choice counts.</summary>
public sealed class DebugConfigurationMenu : Component
{
    [Inject] readonly Deferred<string?> firstGameSceneOverrideDeferred = null!;
    [Inject] readonly FirstGameScene firstGameScene = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly PendingGalaxyManager pendingGalaxyManager = null!;
    [Inject] readonly VellGalaxyMapDatabase galaxyDB = null!;
    [Inject] readonly WorldMapProgressManager galaxyProgressManager = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;

    /// <summary>Says what was granted, because nothing else on this menu changes.</summary>
    [Authored] public Label? status;

    /// <summary>Launches the scene in which the player would begin anyway.</summary>
    public void Launch()
    {
        if (firstGameSceneOverrideDeferred.IsPending())
            firstGameSceneOverrideDeferred.Reject(new("Debug config menu does not wish to override the starting game scene."));
    }

    /// <summary>
    /// The function runs only if the deferred is still pending, so a late tap changes no progress.
    /// </summary>
    public void UnlockAndLaunchIntoDebugMap() => ChooseFirstScene(() =>
    {
        var galaxy = galaxyDB.MapDebug!;
        var progress = galaxyProgressManager.GetOrCreateMapProgress(galaxy.GalaxyId)!;
        foreach (var zone in galaxy.Zones)
        {
            // The zone's save is created before those of its nodes, which are stored under the
            // zone's id.
            progress.CreateZoneSave(zone.Id);
            foreach (var node in zone.Nodes)
            {
                progress.CreateNodeSave(zone.Id, node.Id).SetState(WorldMapNodeState.Complete);
                // Called for each node in turn, so the last call names the last node of the last
                // zone.
                progress.SetNodeToFocusOn(zone.Id, node.Id);
            }
        }
        pendingGalaxyManager.SetPendingGalaxy(galaxy, GameMode.WorldMapStory);
        return sceneDB.Map!.Scene.RuntimePath;
    });

    public void LaunchIntoQuickplay() => ChooseFirstScene(firstGameScene.PrepareQuickPlay);

    public void UnlockAllTorks() => ShowResult(profileInterface.RewardAllAliens(), "aliens");
    public void UnlockAllCharacters() => ShowResult(profileInterface.RewardAllCharacters(), "heroes");
    public void CollectAllLoot() => ShowResult(profileInterface.RewardAllLoots(), "crystals");

    /// <summary>
    /// The request has already been sent when this is called. Without a status label only the
    /// message is dropped.
    /// </summary>
    void ShowResult(IPromise<GameProfileModificationResponse> request, string granted) => request
        .Done(_ => status?.Text = $"All {granted} are granted").Fail(error => status?.Text = $"The {granted} can't be granted: {error?.Message}");

    void ChooseFirstScene(Func<string?> getScenePath)
    {
        // The path is worked out before Resolve is called, so whatever getScenePath prepares, such
        // as the pending galaxy, is in place when listeners hear of the choice.
        if (firstGameSceneOverrideDeferred.IsPending()) firstGameSceneOverrideDeferred.Resolve(getScenePath());
    }
}
