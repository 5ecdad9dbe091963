/*
 * Generates the zones and nodes of the circus in a single pass. Build goes through the configured
 * zones in order; BuildZone chooses a theme and the teams, and BuildNode turns each team into a
 * battle. Each choice first consults the record by position and is then written to ZoneData, so
 * that the same galaxy can be built again from it. Use a builder for one Build only, because the
 * used themes, the introduction, the node count and the new record accumulate in its fields.
 */
using System.Globalization;
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>
/// Builds the circus: a theme for each zone and a team for each villain. Takes what the record in the player's profile specifies, and draws everything
/// else at random. The battles have no rules or lines of their own; the villains differ in when they swap their aliens.
/// </summary>
sealed class HeroModeGalaxyBuilder(HeroModeWorldMapGalaxyScriptable circus, IReadOnlyList<IDataContainer> recordedZones)
{
    /// <summary>
    /// Keys of the stored record. Renaming one makes existing records unreadable, and their choices
    /// would be drawn anew.
    /// </summary>
    const string kVillainIds = "VillainIds", kZoneThemeData = "ZoneThemeData";

    /// <summary>
    /// Shared by all zones of the build, to avoid repeating a theme.
    /// </summary>
    readonly HashSet<HeroModeZoneThemeScriptable> usedThemes = [];

    /// <summary>The dialogue for the first node that is built. Empty for all others.</summary>
    string introduction = circus.IntroductionDialogueId;

    /// <summary>Whether anything differs from the record.</summary>
    public bool HasChanges { get; private set; }
    /// <summary>
    /// Counts the nodes that were really built, without the places that stayed empty.
    /// </summary>
    public int TotalNodes { get; private set; }

    /// <summary>The record of what was chosen.</summary>
    public List<IMutableDataContainer> ZoneData { get; } = [];

    public WorldMapData Build()
    {
        var zones = new List<IWorldMapZoneData>();
        // A zone that can't be built is left out of the map, but the index still counts it, so ids
        // and records keep matching ZoneInfos.
        for (int index = 0; index < circus.ZoneInfos.Length; index++)
            if (BuildZone(index) is { } zone) zones.Add(zone);
        return new(new WorldMapData.Config
        {
            GalaxyId = circus.GalaxyId,
            LocalizedId = circus.LocalizedId,
            Zones = [.. zones],
            ButtonBgWeakAsset = new(),
            ButtonSprite = new(),
        });
    }

    WorldMapZoneData? BuildZone(int index)
    {
        var info = circus.ZoneInfos[index];
        // Null if the record has fewer zones than the configuration, in which case everything in
        // this zone is drawn.
        var record = recordedZones.ElementAtOrDefault(index);
        var themes = info.PossibleZoneThemes;
        var unused = Array.FindAll(themes, theme => !usedThemes.Contains(theme));
        // A recorded theme is accepted even if an earlier zone uses it; only the random draw
        // avoids repeats. With 2 themes for 3 zones and no record, the third zone finds none
        // unused and draws from both again.
        var theme = GetRecordedOrRandom(themes, record?.GetStringValue(kZoneThemeData), unused.Length > 0 ? unused : themes);
        if (theme == null)
        {
            // The blank entry keeps the records of the following zones at their positions.
            RecordZone("", []);
            return null;
        }

        usedThemes.Add(theme);
        var recordedVillains = record?.GetStringListValue(kVillainIds) ?? [];
        var villains = new List<string>();
        var nodes = new List<IBaseWorldMapNodeData>();
        for (int node = 0; node < info.VillainInfo.Length; node++)
        {
            var villain = info.VillainInfo[node];
            var possibleTeams = GetTeams(theme, villain.villainType);
            // Teams aren't tracked like themes, so the same team may appear more than once in a
            // zone.
            var team = GetRecordedOrRandom(possibleTeams, recordedVillains.ElementAtOrDefault(node), possibleTeams);
            // A blank name holds the place of a missing team, so that later villains are still
            // found by their index.
            villains.Add(team?.AssetName ?? "");
            // The id comes from the position, not from the count of nodes: if the middle one of
            // three has no team, the ids end in 0 and 2. Ids repeat across zones, so a node is
            // only identified together with its zone.
            if (team != null) nodes.Add(BuildNode("hero_mode_node" + node.ToString(CultureInfo.InvariantCulture), theme, villain, team));
        }
        RecordZone(theme.AssetName, villains);
        TotalNodes += nodes.Count;
        string id = "hero_mode_zone" + index.ToString(CultureInfo.InvariantCulture);
        return new(id, id, [.. nodes], lotteryReward: null, theme.ZoneEnvironment, theme.ZoneBackground);
    }

    void RecordZone(string theme, List<string> villains)
    {
        var zone = new MutableDataContainer();
        zone.SetValue(kVillainIds, villains);
        zone.SetValue(kZoneThemeData, theme);
        ZoneData.Add(zone);
    }

    /// <summary>Returns the recorded asset if it still exists, otherwise a random one of the candidates.</summary>
    T? GetRecordedOrRandom<T>(T[] all, string? recordedName, T[] candidates) where T : Asset
    {
        // A null name matches nothing and leads to a draw, as does the name of an asset that has
        // left the pool.
        if (Array.Find(all, asset => asset.AssetName == recordedName) is { } found) return found;
        if (candidates.Length == 0)
        {
            Snitch.LogError($"The circus '{circus.AssetName}' has no {typeof(T).Name} to choose from: its place stays empty");
            return null;
        }
        // Reached only by a draw, so a record that matches in full leaves HasChanges false.
        HasChanges = true;
        return candidates[World.Current.Random.Range(0, candidates.Length)];
    }

    /// <summary>
    /// Takes the line-up from the team, but tier and level from the villain, for the hero and all
    /// aliens alike. One team can therefore serve at different strengths.
    /// </summary>
    WorldMapNodeEncounterData BuildNode(
        string id, HeroModeZoneThemeScriptable theme, HeroModeVillainInfo villain, CombatCharacterInstanceTemplateScriptable team)
    {
        // Read and then cleared, so that one node gets the introduction. If the first zone stays
        // empty, it passes to the next node that is built.
        string dialogueId = introduction;
        introduction = "";
        return new(new WorldMapNodeEncounterDataConfig
        {
            Id = id,
            DifficultyLevel = villain.level,
            EnemyInstance = new CombatCharacterInstanceTemplate(team)
            {
                Character = new CharacterBaseTierLevel(team.CharacterBase, villain.tier, villain.level, boostLevels: null),
                AlienLoadoutTemplates = team.AlienLoadoutTemplates
                    .ConvertAll<IAlienTemplate>(alien => new AlienTemplate(alien.AlienBase, villain.tier, villain.level, alien.ArchetypeId)),
            },
            EncounterEnvironment = theme.ZoneEnvironment,
            FirstTimeLotteryReward = villain.lotteryRewards,
            FirstTimeFixedReward = villain.fixedRewards,
            FirstTimeUserTagRewards = [],
            XpMultiplier = 1,
            PremiumCurrencyMultiplier = 1,
            BasicCurrencyMultiplier = 1,
            StartCombatDialogId = "",
            WinCombatDialogId = "",
            NodeUnlockedDialogId = dialogueId,
        });
    }

    /// <summary>
    /// Types other than Minor and Major, including any added later, draw from the boss pool.
    /// </summary>
    static CombatCharacterInstanceTemplateScriptable[] GetTeams(HeroModeZoneThemeScriptable theme, VillainType type) => type switch
    {
        VillainType.Minor => theme.MinorEnemyPool,
        VillainType.Major => theme.MajorEnemyPool,
        _ => theme.BossEnemyPool,
    };
}
