using System.Globalization;
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>
/// Puts a circus together: a theme for each zone and a team for each villain. What a record names is taken, everything else is drawn. Its
/// bouts have neither rules nor lines of their own: what is special about a villain is when it changes its aliens.
/// </summary>
sealed class HeroModeGalaxyBuilder(HeroModeWorldMapGalaxyScriptable circus, IReadOnlyList<IDataContainer> recordedZones)
{
    const string kVillainIds = "VillainIds", kZoneThemeData = "ZoneThemeData";

    readonly HashSet<HeroModeZoneThemeScriptable> usedThemes = [];
    string introduction = circus.IntroductionDialogueId;

    /// <summary>Something differs from the record.</summary>
    public bool HasChanges { get; private set; }
    public int TotalNodes { get; private set; }

    /// <summary>The record of what was chosen.</summary>
    public List<IMutableDataContainer> ZoneData { get; } = [];

    public WorldMapData Build()
    {
        var zones = new List<IWorldMapZoneData>();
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
        var record = recordedZones.ElementAtOrDefault(index);
        var themes = info.PossibleZoneThemes;
        var unused = Array.FindAll(themes, theme => !usedThemes.Contains(theme));
        var theme = Choose(themes, record?.GetStringValue(kZoneThemeData), unused.Length > 0 ? unused : themes);
        if (theme == null)
        {
            Record("", []);
            return null;
        }

        usedThemes.Add(theme);
        var recordedVillains = record?.GetStringListValue(kVillainIds) ?? [];
        var villains = new List<string>();
        var nodes = new List<IBaseWorldMapNodeData>();
        for (int node = 0; node < info.VillainInfo.Length; node++)
        {
            var villain = info.VillainInfo[node];
            var pool = PoolOf(theme, villain.villainType);
            var team = Choose(pool, recordedVillains.ElementAtOrDefault(node), pool);
            villains.Add(team?.AssetName ?? "");
            if (team != null) nodes.Add(BuildNode("hero_mode_node" + node.ToString(CultureInfo.InvariantCulture), theme, villain, team));
        }
        Record(theme.AssetName, villains);
        TotalNodes += nodes.Count;
        string id = "hero_mode_zone" + index.ToString(CultureInfo.InvariantCulture);
        return new(id, id, [.. nodes], lotteryReward: null, theme.ZoneEnvironment, theme.ZoneBackground);
    }

    void Record(string theme, List<string> villains)
    {
        var zone = new MutableDataContainer();
        zone.SetValue(kVillainIds, villains);
        zone.SetValue(kZoneThemeData, theme);
        ZoneData.Add(zone);
    }

    /// <summary>The recorded one if it still exists, else one of the candidates.</summary>
    T? Choose<T>(T[] all, string? recorded, T[] candidates) where T : Asset
    {
        if (Array.Find(all, asset => asset.AssetName == recorded) is { } found) return found;
        if (candidates.Length == 0)
        {
            Snitch.LogError($"The circus '{circus.AssetName}' has a list without any {typeof(T).Name}; its place stays empty");
            return null;
        }
        HasChanges = true;
        return candidates[World.Current.Random.Range(0, candidates.Length)];
    }

    WorldMapNodeEncounterData BuildNode(
        string id, HeroModeZoneThemeScriptable theme, HeroModeVillainInfo villain, CombatCharacterInstanceTemplateScriptable team)
    {
        string opening = introduction;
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
            NodeUnlockedDialogId = opening,
        });
    }

    static CombatCharacterInstanceTemplateScriptable[] PoolOf(HeroModeZoneThemeScriptable theme, VillainType type) => type switch
    {
        VillainType.Minor => theme.MinorEnemyPool,
        VillainType.Major => theme.MajorEnemyPool,
        _ => theme.BossEnemyPool,
    };
}
