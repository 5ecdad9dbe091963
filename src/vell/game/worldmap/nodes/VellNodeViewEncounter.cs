using Kestra.Vantrel.Util.Promise;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>The view of a node with an opponent to fight. During the tutorial, a hand points at the node that comes next.</summary>
public sealed class VellNodeViewEncounter : VellNodeViewTemplate<VellMapNodeEncounter, VellNodeViewEncounter>
{
    const float FadeTime = .25f;

    [Authored] internal CanvasGroup pointyFinger = null!;

    [Inject] readonly ProgressionMapPanel nodePanel = null!;
    [Inject] readonly NodeRewardGenerator nodeRewardGenerator = null!;
    [Inject] readonly IWorldMapStructureProvider worldMapStructureProvider = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    public VellMapNodeEncounter? EncounterNode { get; private set; }

    protected override RewardInformation Rewards => EncounterNode?.RewardInformation ?? default;

    /// <summary>Whether the tutorial wants the player to go here next. Its current demand is called a beg.</summary>
    internal bool IsPointedAt => EncounterNode != null && !IsSelected && !actionQueue.HasPending && !actionQueue.IsExecuting
        && Tracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>()?.NodeId == EncounterNode.Id;

    public override void Configure(VellMapNodeEncounter encounterNode)
    {
        EncounterNode = encounterNode;
        SetFingerAlpha(0);
        UpdateRewardInformation();
        Setup(encounterNode);
    }

    public override void Cleanup(bool returnToPool)
    {
        base.Cleanup(returnToPool);
        EncounterNode = null;
    }

    protected override void OnSelected(Deferred<NodeDeselectionReason> promiseSelected)
    {
        nodePanel.FocusOnEncounter(EncounterNode!);
        promiseSelected.Done(nodePanel.CloseFocus);
    }

    protected override void InitializedThenEnabled() => actionQueue.OnFinishedExecution += UpdateRewardInformation;

    protected override void Deactivated()
    {
        if (HasStarted) actionQueue.OnFinishedExecution -= UpdateRewardInformation;
        SetFingerAlpha(0);
    }

    protected override void Frame()
    {
        float targetAlpha = IsPointedAt ? 1 : 0;
        if (pointyFinger.Alpha != targetAlpha)
            SetFingerAlpha(Math.Clamp(pointyFinger.Alpha + (targetAlpha * 2 - 1) * World.Time.Delta / FadeTime, 0, 1));
    }

    void SetFingerAlpha(float alpha)
    {
        pointyFinger.Alpha = alpha;
        pointyFinger.Object.SetActive(alpha > 0);
    }

    /// <summary>A node that has been won in the meantime gives smaller rewards from now on.</summary>
    void UpdateRewardInformation()
    {
        if (EncounterNode is not { } node || worldMapStructureProvider.GetZone(node.ParentZoneId) is not { } zone) return;
        node.SetRewardInformation(nodeRewardGenerator.GenerateRewardInformation(
            zone.ZoneData, node.EncounterData, firstTimeReward: node.State != WorldMapNodeState.Complete));
    }
}
