/*
 * Turns a node of the map into a battle that is ready to be set as pending. Create first finds out
 * whether the node was completed, because that decides which rewards are generated, and then
 * builds both teams, the place and the dialogues. The player's side comes from the inventory and
 * may be altered by guest aliens from the node's scripting. The opponent's side comes from the
 * node's template alone.
 */
namespace Vell.Game.WorldMap;

/// <summary>Creates the battle at a node of the star map.</summary>
public sealed class EncounterFactoryWorldMap(
    IReadableInventory inventory, SceneDatabase sceneDatabase,
    CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter characterRecipeFactoryInventory,
    CombatCharacterInstanceRecipe.FactoryFromCombatTemplate characterRecipeFactoryCombatTemplate,
    AlienInstanceRecipe.FactoryFromInventoryAlien alienRecipeFactoryInventory, AlienInstanceRecipe.FactoryFromBase torkRecipeFactoryBase,
    TeamDifficultyHelper teamDifficultyHelper, GameConstantsScriptable gameConstants, NodeRewardGenerator nodeRewardGenerator)
{
    /// <summary>Opponents may reach the highest level of this star tier, whatever their own tier is.</summary>
    const int TierOfHighestLevel = 5;

    /// <summary>
    /// Looks up the saved progress by zone and node id, and leaves the rest to the other overload.
    /// </summary>
    public IEncounterInstance Create(
        IWorldMapZoneData zone, IWorldMapNodeEncounterData node, WorldMapProgress galaxyProgress, GameMode gameMode) =>
        Create(zone, node, galaxyProgress.MapId, gameMode, galaxyProgress.GetExistingNodeSave(zone.Id, node.Id));

    /// <param name="nodeSave">Null if the player has no progress at this node.</param>
    public IEncounterInstance Create(
        IWorldMapZoneData zone, IWorldMapNodeEncounterData node, string galaxyId, GameMode gameMode, WorldMapNodeSave? nodeSave)
    {
        // A missing save compares as not complete, so it counts as a first attempt, as does a node
        // that is unlocked but not yet won.
        bool hasBeatenBefore = nodeSave?.State == WorldMapNodeState.Complete;
        var heroes = inventory.CreateTeamCharacters(characterRecipeFactoryInventory);
        var rewards = nodeRewardGenerator.GenerateRewardInformation(zone, node, firstTimeReward: !hasBeatenBefore);
        // Done before the rewards go into the instance, so that they already name the node to
        // complete.
        rewards.SetNodeToComplete(new(galaxyId, zone.Id, node.Id));
        return new MutableEncounterInstance
        {
            HasBeatenBefore = hasBeatenBefore,
            DifficultyNumber = node.DifficultyLevel,
            EncounterSource = new WorldMapEncounterSource(gameMode, galaxyId, zone.Id, node.Id, sceneDatabase.Map, sceneDatabase.Map),
            LeftTeam = new(teamDifficultyHelper.CalculatePlayersApproximateCurrentLoadoutDifficulty(), heroes, CreateTeamAliens(node, heroes)),
            RightTeam = CreateOpponents(node),
            EncounterEnvironment = node.EncounterEnvironment ?? zone.ZoneEnvironment,
            EncounterScripting = node.EncounterScriptingScriptable,
            FixedRewards = rewards.fixedReward,
            LotteryRewards = rewards.lotteryReward,
            CurrencyMultiplier = rewards.CurrencyMultiplier!,
            XPMultiplier = rewards.XPMultiplier,
            RewardInformation = rewards,
            DialogInformation = ChooseDialogues(node, heroes),
        };
    }

    /// <summary>Guest aliens come first. They replace the player's aliens of the same kind, and then the last ones if there are too many.</summary>
    List<AlienInstanceRecipe> CreateTeamAliens(IWorldMapNodeEncounterData node, List<CombatCharacterInstanceRecipe> heroes)
    {
        var scripting = node.EncounterScriptingScriptable;
        // With GuestAliensOnly the player's loadout is left out, and the team stays empty if there
        // are no guests either.
        var aliens = scripting is { GuestAliensOnly: true } ? [] : inventory.CreateTeamAliens(alienRecipeFactoryInventory, heroes);
        if (scripting is not { GuestTorks.Count: > 0 }) return aliens;

        // Guest entries without an alien base can't be built, so they are dropped before anything
        // compares or creates them.
        var guests = scripting.GuestTorks.Where(static guest => guest.AlienBase != null).ToList();
        // Has to run before the guests are inserted, or it would remove them as well.
        aliens.RemoveAll(alien => guests.Exists(guest => guest.AlienBase == alien.Representation.AlienBase));
        aliens.InsertRange(0, guests.Select(guest => CreateGuest(guest, scripting.GuestTorksCanBeInventoryTorks)));
        // Counts the slots of the loadout, including empty ones. With 4 slots, 3 own aliens and 2
        // guests of other kinds, the list has 5 entries and the last own alien is cut. If one
        // guest is of the same kind as an own alien, 2 + 2 = 4 fit.
        int slotCount = inventory.GetAlienLoadOut().Count;
        if (aliens.Count > slotCount) aliens.RemoveRange(slotCount, aliens.Count - slotCount);
        return aliens;
    }

    /// <summary>
    /// Prefers the player's own copy if that is permitted, and otherwise creates the guest from its
    /// template. Neither way passes a hero, so a guest gets no stats from the leader.
    /// </summary>
    AlienInstanceRecipe CreateGuest(AlienTemplateSerializable guest, bool mayBeOwned)
    {
        var owned = mayBeOwned ? inventory.GetAllAliens().FirstOrDefault(IsTheSame) : null;
        return owned == null ? CreateAlien(guest, guest.StarTier, guest.Level) : alienRecipeFactoryInventory.Create(owned, characterInstance: null);

        // The level isn't compared: a guest of level 10 is replaced by an owned match of level 3,
        // which then fights at level 3.
        bool IsTheSame(IInventoryAlienInstance alien) => alien.Representation.AlienBase.BaseID == guest.AlienBase.BaseID
            && alien.Progress.StarTier.Current == guest.StarTier && alien.Progress.ArchetypeId.Current == guest.ArchetypeId;
    }

    /// <summary>
    /// The node's difficulty serves twice, as the rating of the team and as the input for creating
    /// its hero.
    /// </summary>
    EncounterTeam CreateOpponents(IWorldMapNodeEncounterData node)
    {
        // Authored values are forced into the valid range, so a star tier or level of 0 becomes 1,
        // and a level above the limit becomes the limit.
        int highestLevel = gameConstants.GetMaxAlienLevel(TierOfHighestLevel);
        return new(
            node.DifficultyLevel, [characterRecipeFactoryCombatTemplate.Create(node.DifficultyLevel, node.EnemyInstance)],
            node.EnemyInstance.AlienLoadoutTemplates.Select(alien => CreateAlien(
                alien, Math.Clamp(alien.StarTier, 1, gameConstants.MaxTorkStarTier), Math.Clamp(alien.Level, 1, highestLevel))));
    }

    /// <summary>
    /// Takes tier and level separately from the template, so that the caller can pass limited
    /// values.
    /// </summary>
    AlienInstanceRecipe CreateAlien(IAlienTemplate alien, int starTier, int level) =>
        torkRecipeFactoryBase.Create(alien.AlienBase, alien.ArchetypeId, starTier, level);

    /// <summary>Nodes without dialogues of their own get random lines. At the others, the opponent says all of its victory lines if the player loses.</summary>
    static EncounterDialogInformation ChooseDialogues(IWorldMapNodeEncounterData node, List<CombatCharacterInstanceRecipe> heroes)
    {
        var opponent = node.EnemyInstance.CharacterBase!;
        // One authored id is enough to turn the random lines off. If only the start id is set,
        // nobody speaks after a victory.
        if (node.StartCombatDialogId.Length == 0 && node.WinCombatDialogId.Length == 0)
            return new(heroes.FirstOrDefault()?.CharacterRecipe.Representation.CharacterBase, opponent);
        return new(ToDialogueIds(node.StartCombatDialogId), ToDialogueIds(node.WinCombatDialogId), opponent.QuickplayWinDialogueKeys);

        static string[] ToDialogueIds(string dialogId) => dialogId.Length == 0 ? [] : [dialogId];
    }
}
