using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>A menu for developers, which changes the progress without a fight. Release builds don't show it.</summary>
public sealed class ProgressionMapDebugMenu : VantrelInitializableBehaviour
{
    [Authored] internal SceneObject dropDownPanelRoot = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;
    [Inject] readonly VellWorldMapScrollingController scrollController = null!;
    [Inject] readonly WorldMapDebugProvider debugProvider = null!;
    [Inject] readonly ISelectedNodeProvider selectedNodeProvider = null!;
    [Inject] readonly MapNodeSkipper skipper = null!;
    [Inject] readonly EncounterFactoryWorldMap encounterFactoryWorldMap = null!;
    [Inject] readonly WorldMapProgress galaxyProgress = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;
    [Inject] readonly IReleaseBuildService releaseBuildService = null!;

    VellMapZone? currentZone;
    bool isWinning;

    public void OnPressToggleMenu() => dropDownPanelRoot.SetActive(!dropDownPanelRoot.IsActive);
    public void OnPressUnlockZone() => Change(static node => node.Unlock(silently: true));
    public void OnPressLockZone() => Change(static node => node.Lock());

    public void OnPressCompleteZone()
    {
        if (currentZone != null) Begin(CompleteZone(currentZone));
    }

    /// <summary>Completes the selected node, and shows everything that a victory there would show.</summary>
    public void OnButtonComplete()
    {
        if (selectedNodeProvider.SelectedNode?.Node is not VellMapNodeEncounter node || node.State == WorldMapNodeState.Complete) return;
        if (selectedNodeProvider.SelectedNodePromise is { } selection && selection.IsPending()) selection.Resolve(NodeDeselectionReason.DismissedByUI);
        Begin(Win(node));
    }

    protected override void Initialized()
    {
        dropDownPanelRoot.SetActive(false);
        scrollController.OnTransitionIntoZoneFinished += Enter;
        if (releaseBuildService.IsReleaseBuild) Object.SetActive(false);
    }

    protected override void Destroyed() => scrollController.OnTransitionIntoZoneFinished -= Enter;

    void Enter(VellMapZone zone) => currentZone = zone;

    /// <summary>Does nothing while earlier victories are still being processed: two sequences at once would spend the same coins.</summary>
    void Begin(IEnumerator victories)
    {
        if (!isWinning) StartRoutine(Run());

        IEnumerator Run()
        {
            isWinning = true;
            yield return victories;
            isWinning = false;
        }
    }

    void Change(Action<VellMapNode> change)
    {
        if (currentZone == null) return;
        using var skipLens = debugProvider.RequestSkipQueuedActions();
        using var executionLens = rootActionQueue.RequestPreventExecution();
        foreach (var node in currentZone.Nodes) change(node);
    }

    IEnumerator CompleteZone(VellMapZone zone)
    {
        using var skipLens = debugProvider.RequestSkipQueuedActions();
        using var executionLens = rootActionQueue.RequestPreventExecution();
        foreach (var node in zone.Nodes.OfType<VellMapNodeEncounter>())
        {
            if (node.State == WorldMapNodeState.Complete) continue;
            yield return Win(node);
            yield return null;
        }
    }

    /// <summary>Has the same effect as a victory at the node, after which every alien of the team rises by one level if it can.</summary>
    IEnumerator Win(VellMapNodeEncounter node)
    {
        var encounter = encounterFactoryWorldMap.Create(
            worldMap.GetZone(node.ParentZoneId)!.ZoneData, node.EncounterData, galaxyProgress, worldMap.GameMode);
        yield return new PromiseYieldInstruction(skipper.Reward(encounter));
        node.Complete();
    }
}
