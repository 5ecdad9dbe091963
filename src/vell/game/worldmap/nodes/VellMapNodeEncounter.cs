namespace Vell.Game.WorldMap;

/// <summary>A node with an opponent to fight.</summary>
public sealed class VellMapNodeEncounter : VellMapNode
{
    [Inject] readonly IWorldMapNodeEncounterData encounterData = null!;

    // Null if the galaxy is open without a screen.
    [InjectOptional] readonly ProgressionMapArea? mapArea;
    [InjectOptional] readonly Lazy<VellNodeViewEncounter.Factory>? viewFactory;

    VellNodeViewEncounter? currentView;

    public override IBaseWorldMapNodeData NodeData => encounterData;
    public IWorldMapNodeEncounterData EncounterData => encounterData;

    /// <summary>The rewards that can still be won at this node.</summary>
    public RewardInformation RewardInformation { get; private set; }

    public void SetRewardInformation(RewardInformation rewardInformation) => RewardInformation = rewardInformation;

    protected override void ShowView()
    {
        if (mapArea != null) currentView ??= viewFactory!.Value.Create(this, mapArea.NodeLayout);
    }

    protected override void HideView()
    {
        if (currentView == null) return;
        viewFactory!.Value.ReturnToPool(currentView);
        currentView = null;
    }
}

public sealed class EncounterNodeFactory : Factory<IWorldMapZoneData, IWorldMapNodeEncounterData, VellMapNodeViewInfo, VellMapNodeEncounter>;
