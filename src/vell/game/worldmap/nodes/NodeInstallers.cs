namespace Vell.Game.WorldMap;

// For nodes whose template has a context of its own. The map's own nodes do without: what belongs to them finds them above itself.

/// <summary>Runs where the zone, the number and the encounter of a new node are bound already.</summary>
public sealed class VellEncounterNodeInstaller(VellMapNodeEncounter encounterNode, INodePersistence nodePersistence) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VellMapNodeEncounter>().ToInstance(encounterNode);
        Container.Bind<VellMapNode>().ToInstance(encounterNode);
        Container.Bind<INodePersistence>().ToInstance(nodePersistence);
    }
}

/// <summary>The node's steps wait for their turn with all others of the map.</summary>
public sealed class GRBNodeViewInstaller : InstallerComponent
{
    [Authored] public VellNodeView nodeView = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;

    public override void InstallBindings()
    {
        Container.Bind<VellNodeView>().ToInstance(nodeView);
        Container.Bind<IPriorityActionQueue>().ToInstance(rootActionQueue);
    }
}

public sealed class GRBNodeViewEncounterInstaller : InstallerComponent
{
    [Authored] public VellNodeViewEncounter encounterView = null!;

    public override void InstallBindings() => Container.Bind<VellNodeViewEncounter>().ToInstance(encounterView);
}

/// <summary>What a node knows that isn't made from the galaxy's data: its planet, its number, and how far it lies off the path.</summary>
public sealed class GRBWorldMapNodeInstaller(IWorldMapZoneData zoneData, int nodeIndex, [InjectOptional] Curve? curveOffset = null) : Installer
{
    public static void Install(Container container, IWorldMapZoneData zoneData, int nodeIndex) =>
        container.Install<GRBWorldMapNodeInstaller>(zoneData, nodeIndex);

    public override void InstallBindings()
    {
        Container.Bind<int>().ToInstance(nodeIndex);
        Container.Bind<IWorldMapZoneData>().ToInstance(zoneData);
        if (curveOffset != null) Container.Bind<Curve>().ToInstance(curveOffset);
    }
}
