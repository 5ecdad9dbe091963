/*
 * Runs the map's logic in a bare test world, with a galaxy of two zones, A with three nodes and B
 * with two. The constructor binds the services, builds the map and records each unlocking as text
 * in one event list, which the tests empty step by step. The test class itself plays the part of
 * the zone transitions, so a test enters a zone by raising the event, without any scrolling.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public sealed class MapNodeTests : IZoneTransitions, IDisposable
{
    readonly TestWorld test = new();
    readonly WorldMapProgress progress;
    readonly VellWorldMapInitializer map;
    readonly Container container;
    readonly List<string> events = [];

    public MapNodeTests()
    {
        var galaxy = new WorldMapData(new WorldMapData.Config { GalaxyId = "G", Zones = [CreateZone("A", nodeCount: 3), CreateZone("B", nodeCount: 2)] });
        progress = new(galaxy);
        container = test.Scene.Container;
        // The signals are declared before the services that use them are created.
        container.Signals.Declare<NodeCompletedSignal>();
        container.Signals.Declare<NodeSelectedSignal>();
        container.Signals.Declare<NextZoneUnlockedSignal>();
        // Whoever asks for the zone transitions gets this test object, and thereby listens to the
        // event that Enter raises.
        container.Bind<IZoneTransitions>().ToInstance(this);
        container.Bind<WorldMapProgress>().AndInterfaces().ToInstance(progress);
        container.BindFactory<VellMapZoneFactory>();
        container.BindFactory<EncounterNodeFactory>();
        container.Bind<VellWorldMapInitializer>().AndInterfaces().ToNewComponentOnNewObject().Single();
        container.Bind<WorldMapNodeUnlocker>().ToNewComponentOnNewObject().Single();
        container.BindInterfacesOf<WorldMapNodeSelector>().To<WorldMapNodeSelector>().ToNewComponentOnNewObject().Single();

        map = container.Resolve<VellWorldMapInitializer>();
        map.InitializeGalaxy(galaxy, GameMode.WorldMapStory);
        // The nodes exist only after InitializeGalaxy, so the handlers can't be attached earlier.
        foreach (var node in map.Zones.SelectMany(static zone => zone.Nodes))
            node.OnNodeUnlocked += (_, silently) => events.Add(silently ? $"{node} silently" : $"{node}");
        container.Signals.Subscribe<NextZoneUnlockedSignal>(_ => events.Add("next zone"));
    }

    public event Action<VellMapZone>? OnTransitionIntoZoneFinished;

    public void Dispose() => test.Dispose();

    [Fact]
    public void Map_nodes_are_numbered_across_the_galaxy_and_zones_know_their_neighbours()
    {
        // The node's number in the galaxy, its number in the zone, and how many nodes the zone has.
        Assert.Equal([(1, 1, 3), (2, 2, 3), (3, 3, 3), (4, 1, 2), (5, 2, 2)], map.Zones.SelectMany(static zone => zone.Nodes)
            .Select(static node => (node.NodeIndex, node.NodeLocalIndex, node.ViewInfo.NumNodesInZone)));
        // The lower-case "a" finds its neighbour B, whereas GetZone("a") below must return null.
        Assert.Equal("B", map.GetNextZone("a")!.Id);
        Assert.Equal("A", map.GetPreviousZone("b")!.Id);
        // Only neighbours are found in spite of the wrong letter case.
        Assert.Null(map.GetNextZone("B") ?? map.GetPreviousZone("A") ?? map.GetNextZone("?") ?? map.GetPreviousZone("?") ?? map.GetZone("a"));
    }

    [Fact]
    public void Each_won_bout_unlocks_the_next_node_and_the_last_one_unlocks_the_next_zone()
    {
        // The result isn't needed. The call makes the container create the unlocker, and the step
        // gives the new component a frame before a zone is entered.
        container.Resolve<WorldMapNodeUnlocker>();
        test.Step();
        // Zone B stays locked because the bouts of zone A aren't won yet.
        Enter("B");
        Assert.Empty(TakeEvents());
        Enter("A");
        Assert.Equal(["A-1"], TakeEvents());    // the first node is never unlocked silently, that is, without an animation
        Complete("1");
        Assert.Equal(["A-2"], TakeEvents());
        Assert.Equal(("A", "2"), (progress.ZoneIdToFocusOn, progress.NodeIdToFocusOn));
        // This changes the stored state without a call of the node's Complete, so nothing is
        // unlocked until the zone is entered again. The third node then opens silently.
        progress.CreateNodeSave("A", "2").SetState(WorldMapNodeState.Complete);    // as reported by the server
        Enter("A");
        Assert.Equal(["A-3 silently"], TakeEvents());
        // The second call has no effect.
        Complete("3");
        Complete("3");
        Assert.Equal(["next zone"], TakeEvents());
        // The end of zone A has only announced the next zone. The first node of B opens when that
        // zone is entered.
        Enter("B");
        Assert.Equal(["B-1"], TakeEvents());
        Complete("1", zone: "B");
        Complete("2", zone: "B");
        Assert.Equal(["B-2"], TakeEvents());    // the last zone has none after it

        void Enter(string zone) => OnTransitionIntoZoneFinished!(map.GetZone(zone)!);
        void Complete(string node, string zone = "A") => map.GetNode(zone, node)!.Complete();
    }

    [Fact]
    public void Selecting_a_map_node_deselects_the_previous_one()
    {
        // Resolving the selector creates it, which must happen before the signals are fired.
        var selector = container.Resolve<ISelectedNodeProvider>();
        test.Step();
        var (firstSelection, secondSelection) = (new Deferred<NodeDeselectionReason>(), new Deferred<NodeDeselectionReason>());
        container.Signals.Fire(new NodeSelectedSignal(new View(), firstSelection));
        container.Signals.Fire(new NodeSelectedSignal(new View(), secondSelection));
        Assert.Equal(NodeDeselectionReason.SelectedNewNode, firstSelection.Result);
        // The first promise is resolved by the second selection, and the selector must hold on to
        // the new promise, not to the one just settled.
        Assert.Same(secondSelection, selector.SelectedNodePromise);
        secondSelection.Resolve(NodeDeselectionReason.TappedOnEmptySpace);
        Assert.Null(selector.SelectedNode);
    }

    /// <summary>
    /// Returns the events since the last call and clears the list, so each assertion sees just the
    /// effects of its own step.
    /// </summary>
    string[] TakeEvents()
    {
        string[] result = [.. events];
        events.Clear();
        return result;
    }

    /// <summary>
    /// The nodes' IDs are their numbers from "1" on and repeat in each zone, so a node is
    /// identified by zone and ID together.
    /// </summary>
    static WorldMapZoneData CreateZone(string id, int nodeCount) => new(
        id, id, [.. Enumerable.Range(1, nodeCount).Select(static number => new WorldMapNodeEncounterData(new WorldMapNodeEncounterDataConfig { Id = $"{number}" }))],
        lotteryReward: null, environment: null, new());

    sealed class View : VellNodeView;
}
