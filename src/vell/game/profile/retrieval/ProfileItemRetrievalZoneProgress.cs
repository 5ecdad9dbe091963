/*
 * Turns the data of one zone into node states, keyed by node ID. The constructor does all the
 * reading, and ProfileRetrievalItemMapProgress creates one object per zone.
 */
using Vell.Framework.Data;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>The player's progress in one zone of a galaxy. Unreadable nodes are skipped and logged as errors.</summary>
public sealed class ProfileItemRetrievalZoneProgress
{
    public ProfileItemRetrievalZoneProgress(string zoneId, IDataContainer zone)
    {
        ZoneId = zoneId;
        // A zone without nodes is valid and leaves Nodes empty.
        if (!zone.TryGetDataContainerValue("nodes", out var nodes)) return;
        foreach (string nodeId in nodes.GetKeys())
        {
            // The key was listed by the container itself, so this fails when its value can't be
            // read as a container.
            if (!nodes.TryGetDataContainerValue(nodeId, out var node))
                Snitch.LogError($"Could not find data container for node ({nodeId}) that has a key in the container!");
            else if (!MapProgressNames.TryRead(node.GetStringValue("state"), out WorldMapNodeState state))
                Snitch.LogError($"Failed to parse node ({nodeId}) from data container: {node.ToJSON()}");
            else
                Nodes[nodeId] = new(nodeId, state);
        }
    }

    public string ZoneId { get; }
    /// <summary>
    /// Skipped nodes are absent here, so a lookup has to allow for a missing ID.
    /// </summary>
    public Dictionary<string, ProfileItemRetrievalNodeProgress> Nodes { get; } = [];
}

public sealed record ProfileItemRetrievalNodeProgress(string NodeId, WorldMapNodeState State);
