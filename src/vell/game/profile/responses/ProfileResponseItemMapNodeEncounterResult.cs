using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>Only records the outcome. The map changes the node itself when it shows the result.</summary>
public sealed class ProfileResponseItemMapNodeEncounterResult(WorldMapProgressManager progressManager)
    : ProfileItemMapNodeEncounterResult, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    /// <summary>The new state of the node on the server.</summary>
    public WorldMapNodeState State { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!TryReadNode(container) || !MapProgressNames.TryRead(container.GetStringValue("outcome"), out EncounterOutcome outcome)
            || !MapProgressNames.TryRead(container.GetStringValue("state"), out WorldMapNodeState state)) return false;
        (Outcome, State) = (outcome, state);
        return true;
    }

    public void ApplyLocalChanges() =>
        progressManager.GetOrCreateMapProgress(MapID)?.PushEncounterResult(new(ZoneID, NodeID, Outcome));
}
