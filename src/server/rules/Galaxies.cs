using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Game.Model;
using Vell.Game.WorldMap;

namespace Vell.Server.Rules;

/// <summary>The authored opponents on all maps. Read-only and thread-safe.</summary>
public sealed class Galaxies
{
    readonly Dictionary<WorldMapNodeUrl, (GameMode Mode, ICombatInstanceTemplate Opponent)> nodes = [];

    /// <summary>Reads the maps from the world's content. Takes some time, and must be called on the world's thread.</summary>
    public Galaxies(World world)
    {
        Add(world, "ScriptableObjects/PlayWorldMap", GameMode.WorldMapStory);
        Add(world, LiveBundleUtility.ContentRoot, GameMode.WorldMapEvent);
    }

    /// <summary>Nodes that nobody has authored belong to the circus, which the game puts together for each player.</summary>
    public (GameMode Mode, ICombatInstanceTemplate? Opponent) Find(WorldMapNodeUrl node) =>
        nodes.TryGetValue(node, out var authoredNode) ? authoredNode : (GameMode.HeroMode, null);

    void Add(World world, string folder, GameMode mode)
    {
        foreach (var galaxy in world.Resources.LoadAll<WorldMapGalaxyScriptable>(folder))
            foreach (var zone in galaxy.Zones)
                foreach (var node in zone.Nodes.OfType<IWorldMapNodeEncounterData>())
                    nodes.TryAdd(new(galaxy.GalaxyId, zone.Id, node.Id), (mode, node.EnemyInstance));
    }
}
