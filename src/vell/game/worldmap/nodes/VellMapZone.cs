namespace Vell.Game.WorldMap;

/// <summary>A planet of the open galaxy with its nodes in the order of play.</summary>
public sealed class VellMapZone(IWorldMapZoneData zoneData, List<VellMapNode> nodes)
{
    public IWorldMapZoneData ZoneData => zoneData;
    public string Id => zoneData.Id;
    public IReadOnlyList<VellMapNode> Nodes { get; } = [.. nodes];

    /// <summary>The average position of its nodes.</summary>
    public Vector3 Centroid { get; } = nodes.Aggregate(Vector3.Zero, static (sum, node) => sum + node.Transform.Position) / Math.Max(1, nodes.Count);

    public VellMapNode? GetNode(string nodeId) => Nodes.FirstOrDefault(node => node.Id == nodeId);
}

public sealed class VellMapZoneFactory : Factory<IWorldMapZoneData, List<VellMapNode>, VellMapZone>;
