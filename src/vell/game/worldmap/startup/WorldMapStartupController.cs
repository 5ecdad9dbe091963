/*
 * Picks the zone and node on which the world map opens, then queues the moves and node changes
 * that lead there. SetupStartingState reads the player's progress, chooses a focus, initializes
 * the nodes and drains the stored encounter results. A win queues a move to its zone, followed by
 * the completion of its node; without a win, only the move to the focus is queued. Both kinds of
 * action go through actionQueue, which also hands out their priorities.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Decides where the map opens, and shows the changes from the player's latest battles.</summary>
public sealed class WorldMapStartupController : VantrelInitializableBehaviour
{
    [Inject] readonly VellWorldMapScrollingController scrollingController = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;
    [Inject] readonly WorldMapProgressManager galaxyProgressManager = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;
    [InjectOptional] readonly ILoadingScreen? loadingScreen;

    public void SetupStartingState()
    {
        Initialize();
        var progress = galaxyProgressManager.GetOrCreateMapProgress(worldMap.GalaxyId)!;
        var (focusZone, focusNode) = ChooseFocus(progress);
        foreach (var node in worldMap.Zones.SelectMany(static zone => zone.Nodes)) node.Initialize();
        // ReplayWins must stand first: it drains the stored results even when there is no zone to
        // focus on. With the operands swapped, a null zone would leave them unread.
        if (ReplayWins(progress) || focusZone == null) return;
        Snitch.Log("No pending encounter completions, transitioning to last interacted node.");
        QueueTransition(focusZone, focusNode);
    }

    (VellMapZone? Zone, VellMapNode? Node) ChooseFocus(WorldMapProgress progress)
    {
        if (progress.ZoneIdToFocusOn is { } zoneId && worldMap.GetZone(zoneId) is { } focusZone) return (focusZone, focusZone.GetNode(progress.NodeIdToFocusOn ?? ""));
        // Only a map without a stored zone is searched for its first incomplete node. A stored
        // zone that the map doesn't know skips the search and ends at the first zone, without a
        // node.
        if (progress.ZoneIdToFocusOn == null)
            foreach (var zone in worldMap.Zones)
                if (zone.Nodes.FirstOrDefault(static node => node.State != WorldMapNodeState.Complete) is { } nextNode) return (zone, nextNode);
        return (worldMap.Zones.FirstOrDefault(), null);
    }

    /// <summary>Makes the map show the latest victories, and returns whether there are any. Other results change nothing and are dropped.</summary>
    bool ReplayWins(WorldMapProgress progress)
    {
        bool hasWon = false;
        while (progress.PopEncounterResult() is { } result)
        {
            Snitch.Log($"Popped encounter result: {result.Outcome}: {result.ZoneId} - {result.NodeId}");
            if (result.Outcome != EncounterOutcome.win || worldMap.GetNode(result.ZoneId, result.NodeId) is not { } node) continue;
            // Winning a completed node again doesn't count, so the map then opens on the usual
            // focus.
            if (node.State == WorldMapNodeState.Complete) continue;
            hasWon = true;
            QueueTransition(worldMap.GetZone(result.ZoneId)!, node);
            // Takes its priority after the transition's, so that the node changes once the map has
            // moved to it.
            actionQueue.Enqueue(SimplePrioritizedAction.Immediate(
                $"complete_node:{result.ZoneId}-{result.NodeId}", actionQueue.PopNextNodeActionPriority(), node.Complete));
        }
        return hasWon;
    }

    void QueueTransition(VellMapZone zone, VellMapNode? node) => actionQueue.Enqueue(SimplePrioritizedAction.ForPromise(
        "transition_to_zone:" + zone.Id, actionQueue.PopNextNodeActionPriority(),
        () =>
        {
            var visible = new Deferred();
            // Always also covers a move that fails, so the action still ends and the queue isn't
            // held up.
            scrollingController.AdvanceToZone(worldMap.GetGalaxy(), zone, fromBeginning: true, node).Always(() => StartRoutine(WaitForLoadingScreen(visible)));
            return visible;
        }));

    /// <summary>Waits until the player can see the map. Otherwise, a won node would change behind the loading screen.</summary>
    IEnumerator WaitForLoadingScreen(Deferred visible)
    {
        while (loadingScreen is { IsOffscreen: false }) yield return null;
        visible.Resolve();
    }
}
