/*
 * Builds single encounters through the world map's encounter factory, without a scene or a battle,
 * and inspects the resulting team, rewards and dialogues. Both tests go through CreateEncounter,
 * which wraps a node's configuration in a small galaxy and stores the node's state before the
 * factory runs. What belongs to the player comes from the profile that is created with the team
 * below.
 */
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.WorldMap;

/// <summary>Tests the encounters at the map's nodes, for a player with three aliens.</summary>
public sealed class MapEncounterTests : IDisposable
{
    /// <summary>
    /// The order of equippedAliens matters: the player's own aliens fill the places after the
    /// guests in this order. Tikkor has one star and form 0, so the guest "Tikkor 1 0" matches it,
    /// while "Tikkor 1 1" and "Tikkor 3 0" don't.
    /// </summary>
    const string Team = """
        { "aliens": [
            { "baseID": "bolgrum", "archetypeID": "1", "instanceID": "a", "tier": 2, "level": 4 },
            { "baseID": "tikkor", "archetypeID": "0", "instanceID": "b", "tier": 1, "level": 2 },
            { "baseID": "lumbell", "archetypeID": "0", "instanceID": "c", "tier": 1, "level": 1 }],
          "equippedAliens": ["a", "b", "c"] }
        """;

    readonly TestProfile profile = new(Team);
    readonly World world = World.Current;

    public void Dispose() => profile.Dispose();

    /// <summary>
    /// Each guest is written as its alien, stars and form. If it may be owned, the player's own alien takes its place, provided that it has the same stars and form.
    /// </summary>
    [Theory]
    [InlineData("", false, false, "bolgrum mine,tikkor mine,lumbell mine")]
    [InlineData("Tikkor 3 0", false, false, "tikkor guest,bolgrum mine,lumbell mine")]
    [InlineData("Vespra 1 0,Orbix 1 0", false, false, "vespra guest,orbix guest,bolgrum mine")]
    [InlineData("Tikkor 1 1", false, true, "tikkor guest,bolgrum mine,lumbell mine")]
    [InlineData("Tikkor 1 0", false, true, "tikkor mine,bolgrum mine,lumbell mine")]
    [InlineData("Vespra 1 0,Tikkor 1 0", true, false, "vespra guest,tikkor guest")]
    public void Guest_aliens_come_first_in_the_team_and_take_the_places_of_the_players_own(string guests, bool onlyGuests, bool mayBeOwned, string expected)
    {
        // A guest such as "Tikkor 3 0" is split at the spaces into name, stars and form. Its level
        // is fixed at 2, the same as that of the player's Tikkor. An empty text yields no guests.
        var scripting = new EncounterScriptingScriptable
        {
            GuestTorks = [.. guests.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(guest => guest.Split(' ')).Select(guest => new AlienTemplateSerializable(
                world.Resources.Load<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production/Alien" + guest[0]), starTier: int.Parse(guest[1]), level: 2, archetypeId: int.Parse(guest[2])))],
            GuestAliensOnly = onlyGuests,
            GuestTorksCanBeInventoryTorks = mayBeOwned,
        };
        // An alien without an instance ID doesn't come from the inventory, which tells a guest
        // from the player's own alien of the same kind. With Vespra and Orbix as guests, one of
        // three places is left, and Bolgrum, the first one equipped, gets it.
        Assert.Equal(expected, string.Join(',', CreateEncounter(new() { EncounterScriptingScriptable = scripting }).LeftTeam.Aliens
            .Select(static alien => $"{alien.Representation.AlienBase.BaseID} {(alien.InstanceID == null ? "guest" : "mine")}")));
    }

    [Fact]
    public void The_first_time_reward_of_a_map_node_is_given_only_for_the_first_win()
    {
        var node = new WorldMapNodeEncounterDataConfig
        {
            FirstTimeFixedReward = new() { CurrencyRewards = [new(CurrencyType.PremiumCurrency, 5)] },
            WinCombatDialogId = "won",
        };
        var firstEncounter = CreateEncounter(node);
        Assert.False(firstEncounter.HasBeatenBefore);
        Assert.Equal(5, firstEncounter.FixedRewards!.CurrencyRewards[0].Amount);
        Assert.True(firstEncounter.RewardInformation.TryGetCompleteNode(out var completedNode));
        // The three IDs are those of the galaxy, the zone and the node, as set in CreateEncounter.
        Assert.Equal(new("G", "Z", "N"), completedNode);
        Assert.Empty(firstEncounter.DialogInformation.StartCombatDialogueIds!);
        Assert.Equal(["won"], firstEncounter.DialogInformation.WinCombatDialogIds!);

        // The same configuration is used again, so the different rewards can come only from the
        // stored state of the node.
        var laterEncounter = CreateEncounter(node, WorldMapNodeState.Complete);
        Assert.True(laterEncounter.HasBeatenBefore);
        Assert.DoesNotContain(laterEncounter.FixedRewards!.CurrencyRewards, static reward => reward.Type == CurrencyType.PremiumCurrency);
    }

    /// <summary>
    /// Completes the given configuration in place and returns its encounter. The default state
    /// stands for a node that is open but not yet won.
    /// </summary>
    IEncounterInstance CreateEncounter(WorldMapNodeEncounterDataConfig node, WorldMapNodeState state = WorldMapNodeState.UnlockedVisited)
    {
        node.Id = "N";
        node.EnemyInstance = world.Resources.Load<CombatCharacterInstanceTemplateScriptable>("ScriptableObjects/Opponents/MapTrainingModeZone0101");
        (node.StartCombatDialogId, node.WinCombatDialogId) = (node.StartCombatDialogId ?? "", node.WinCombatDialogId ?? "");
        var zone = new WorldMapZoneData("Z", "Z", nodes: [], lotteryReward: null, environment: null, new());
        // The zone's own node list is empty. The factory gets the node directly, and its state is
        // found by the IDs "Z" and "N", so the save must use the same ones.
        var galaxy = new WorldMapProgress(new WorldMapData(new WorldMapData.Config { GalaxyId = "G", Zones = [zone] }));
        galaxy.CreateNodeSave("Z", "N").SetState(state);
        return profile.Get<EncounterFactoryWorldMap>().Create(zone, new WorldMapNodeEncounterData(node), galaxy, GameMode.WorldMapStory);
    }
}
