using Vell.Game.Battle;
using Vell.Game.LiveEvents;
using Vell.Game.Model;
using Vell.Game.Profile;
using Vell.Game.WorldMap;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>
/// Reconstructs a battle from the little that games report: its place, its outcome and the player's current team. It counts as one bout between
/// the first aliens of both sides, in which the loser runs out of health. The score is unknown, and so are the daily rivals and the
/// opponents in the circus, because only the game knows them.
/// </summary>
sealed class BattleRecord(Change change)
{
    /// <summary>Null if the modification doesn't report a battle.</summary>
    public ChallengeCombatInformation? Restore()
    {
        var result = change.RequestedChanges.GetDataContainerListValue("mapEncounterResults")?.FirstOrDefault();
        // After each battle, the game also updates its advertisement counter. That modification has the same reason, but doesn't report a battle.
        if (change.RequestedChanges.ContainsKey("createdCustomItem") || change.RequestedChanges.ContainsKey("updatedCustomItem")) return null;
        if (result == null && change.Reason is not (ProfileModificationReason.BattleWin or ProfileModificationReason.BattleLoss)) return null;

        var heroes = CreateEquipped(PlayerProfile.EquippedCharacters, PlayerProfile.Characters, change.Rules.FindCharacter, CreateHero);
        var aliens = CreateEquipped(PlayerProfile.EquippedAliens, PlayerProfile.Aliens, change.Rules.FindAlien, CreateAlien);
        var encounter = new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceQuickPlay(sceneToAdvanceTo: null, sceneToAbortTo: null, quickplayEncounterSlot: "", quickplayOpponentBaseID: ""),
            LeftTeam = new(difficulty: 0, heroes, aliens),
            RightTeam = new(difficulty: 0, [], []),
        };
        if (result != null) SetMapNode(encounter, new(GalaxyId: result.RequireText("mapID"), result.RequireText("zoneID"), result.RequireText("nodeID")));

        bool hasWon = result == null ? change.Reason == ProfileModificationReason.BattleWin : result.RequireText("outcome") == "WIN";
        var match = new TorkCombatMatchSummary { PlayerWon = hasWon };
        match.AllBouts.Add(new()
        {
            BoutNumber = 1,
            FinishType = BoutResult.BurstFinish,
            LeftTork = Fighter.First(encounter.LeftTeam)!,
            RightTork = Fighter.First(encounter.RightTeam)!,
            LeftWon = hasWon,
        });
        return new(match, encounter);
    }

    void SetMapNode(MutableEncounterInstance encounter, WorldMapNodeUrl node)
    {
        var (mode, opponent) = change.Rules.Galaxies.Find(node);
        encounter.EncounterSource = new WorldMapEncounterSource(mode, node.GalaxyId, node.ZoneId, node.NodeId, sceneToAdvanceTo: null, sceneToAbortTo: null);
        if (opponent?.CharacterBase is not { } hero) return;
        encounter.RightTeam = new(
            difficulty: 0, [CreateHero(hero, stars: 1, level: 1)], opponent.AlienLoadoutTemplates.Select(alien => CreateAlien(alien.AlienBase, alien.StarTier, alien.Level)));
    }

    /// <summary>Skips heroes and aliens that no longer exist in the game, as the game itself does.</summary>
    IEnumerable<TRecipe> CreateEquipped<TBase, TRecipe>(string loadout, string kind, Func<string, TBase?> find, Func<TBase, int, int, TRecipe> create)
    {
        foreach (string id in change.Profile.FindSingle(loadout)?.AsStringList ?? [])
            if (change.Profile.Find(kind, id) is { } item && find(item.GetStringValue("baseID", "")) is { } baseItem)
                yield return create(baseItem, item.GetIntValue("tier"), item.GetIntValue("level"));
    }

    CombatCharacterInstanceRecipe CreateHero(ICharacterBase hero, int stars, int level) => new(new()
    {
        Progress = new MutableCharacterProgress(stars, level, xp: 0, boostSlotProgresses: null),
        Representation = new CharacterRepresentation(localizedName: "", localizedDescription: "", hero),
        Stats = new CharacterStats.Factory(change.Rules.Constants).Create(hero, stars, level),
        // The amount has no effect: the hero's energy only matters in a battle that is played.
        EnergyReadingSource = new CharacterInstanceRecipe.FactoryFromBase.HardcodedEnergyReadingSource(amount: 0),
    }, aiProfiles: null, swapLogic: null);

    AlienInstanceRecipe CreateAlien(IAlienBase alien, int stars, int level) => new()
    {
        Progress = new AlienProgress(stars, level, xp: 0, archetypeId: ""),
        Representation = new AlienRepresentation(localizedName: "", localizedDescription: "", localizedTitle: "", alien),
        Stats = new AlienStats.Factory(change.Rules.Constants).Create(alien, stars, level, characterInstance: null),
    };

    sealed class Fighter(AlienInstanceRecipe alien) : ITorkDataInfo
    {
        public IAlienRepresentation Representation => alien.Representation;
        public IAlienProgress Progress => alien.Progress;

        public static Fighter? First(EncounterTeam team) => team.Aliens.Count > 0 ? new(team.Aliens[0]) : null;
    }
}
