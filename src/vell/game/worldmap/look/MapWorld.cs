namespace Vell.Game.WorldMap;

/// <summary>The pictures of a zone's world. The circus uses the colours of the world that it visits.</summary>
public sealed class MapWorld
{
    const string NebulaPrefix = "space_", NebulaSuffix = "_1_nebula", Circus = "circus";

    /// <summary>Selects the colour of the circus: the element of the planet that it visits.</summary>
    readonly string element;

    public MapWorld(IWorldMapZoneData zone)
    {
        Nebula = zone.ZoneBackground.backgroundWeakAsset;
        string nebula = Nebula.AbsoluteAssetPath;
        int start = nebula.IndexOf(NebulaPrefix, StringComparison.Ordinal), end = nebula.IndexOf(NebulaSuffix, StringComparison.Ordinal);
        Name = start >= 0 && end > start ? nebula[(start + NebulaPrefix.Length)..end] : "";
        // A world without pictures of its own gets those of the canyon.
        if (World.Current.Resources.TryLoad<Sprite>(Sky) == null) Name = "canyon";
        element = zone.ZoneEnvironment?.BaseID switch
        {
            "ember_isles" => "ember",
            "mirror_lagoon" => "tide",
            "giant_garden" => "bloom",
            "night_market" => "gale",
            _ => "stone",
        };
    }

    public string Name { get; }

    /// <summary>May be any picture, even one from live content. Its file name may specify the world that it belongs to.</summary>
    public IWeakAssetReference Nebula { get; }
    public bool IsCircus => Name == Circus;
    public string Sky => $"kit/backgrounds/space_{Name}_0_sky";
    public string Planet => IsCircus ? $"kit/planets/circus_{element}" : "kit/planets/" + Name;
    public string Beacon => $"kit/planets/{Name}_beacon";
    public string BeaconLit => $"kit/planets/{Name}_beacon_lit";
    public string SmallPlanet => Planet + "_small";
    public string SmallPlanetLit => Planet + "_small_lit";
    public string PathDot => $"kit/nodes/{Name}_path_dot";
    public string PathDotLocked => $"kit/nodes/{Name}_path_dot_locked";

    /// <summary>Returns the path of a node's picture. A node that can be fought next is amber, even after a defeat.</summary>
    public string GetNodePicture(WorldMapNodeState state, bool isBoss) => (IsCircus, isBoss, state) switch
    {
        (true, true, WorldMapNodeState.Complete) => "kit/nodes/tent_boss_complete",
        (true, true, WorldMapNodeState.Locked) => "kit/nodes/tent_boss_locked",
        (true, true, _) => $"kit/nodes/tent_{element}_boss",
        (true, _, WorldMapNodeState.Complete) => "kit/nodes/tent_complete",
        (true, _, WorldMapNodeState.Locked) => "kit/nodes/tent_locked",
        (true, _, _) => "kit/nodes/tent_" + element,
        (_, true, WorldMapNodeState.Complete) => "kit/nodes/boss_complete",
        (_, true, WorldMapNodeState.Locked) => "kit/nodes/boss_locked",
        (_, true, _) => "kit/nodes/boss",
        (_, _, WorldMapNodeState.Complete) => $"kit/nodes/{Name}_complete",
        (_, _, WorldMapNodeState.Locked) => $"kit/nodes/{Name}_locked",
        _ => $"kit/nodes/{Name}_unlocked",
    };
}
