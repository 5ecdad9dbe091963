namespace Vell.Game.WorldMap;

// Not used by the game: these installers are for node templates with a context of their own. The game's nodes find everything in their parents.

/// <summary>Must run after the zone, the number and the encounter of the new node have been bound.</summary>
public sealed class VellEncounterNodeInstaller(VellMapNodeEncounter encounterNode, INodePersistence nodePersistence) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<VellMapNodeEncounter>().ToInstance(encounterNode);
        Container.Bind<VellMapNode>().ToInstance(encounterNode);
        Container.Bind<INodePersistence>().ToInstance(nodePersistence);
    }
}

/// <summary>Makes the node use the map's common queue for the steps that show its changes.</summary>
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

/// <summary>Binds what a node can't get from its own data: its planet, its number, and its distance from the path.</summary>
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
