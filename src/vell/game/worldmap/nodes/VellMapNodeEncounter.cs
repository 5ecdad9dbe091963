namespace Vell.Game.WorldMap;

/// <summary>A node where somebody waits for a bout.</summary>
public sealed class VellMapNodeEncounter : VellMapNode
{
    [Inject] readonly IWorldMapNodeEncounterData encounterData = null!;

    public override IBaseWorldMapNodeData NodeData => encounterData;
    public IWorldMapNodeEncounterData EncounterData => encounterData;

    /// <summary>What is still to be won here.</summary>
    public RewardInformation RewardInformation { get; private set; }

    public void SetRewardInformation(RewardInformation rewardInformation) => RewardInformation = rewardInformation;
}

public sealed class EncounterNodeFactory : Factory<IWorldMapZoneData, IWorldMapNodeEncounterData, VellMapNodeViewInfo, VellMapNodeEncounter>;
