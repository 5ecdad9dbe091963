/*
 * Checks how the server's data changes the local profile, from the stored profile at the start to
 * confirmed, late and refused changes. Send puts a change on its way, Respond or Refuse answers it
 * by its number, counted from 1, and Step lets the answers take effect before the test looks at
 * the profile. Describe gives the profile as lines of text, and Events holds the reported
 * analytics events. Tests that load StoredProfile set ExpectsErrors because of the unknown alien
 * in it.
 */
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Tests.Profile;

public class ProfileResponseTests
{
    /// <summary>The alien "of_old" and the map "ClosedLongAgo" no longer exist in the game.</summary>
    const string StoredProfile = """
        {
          "equippedAliens": ["a2", "a3", "a1"], "equippedCharacters": ["h1"], "equippedLootBox": "b1",
          "aliens": [
            { "baseID": "bolgrum", "archetypeID": "1", "instanceID": "a1", "tier": 2, "level": 4, "xp": 30 },
            { "baseID": "of_old", "archetypeID": "0", "instanceID": "a3", "tier": 1, "level": 1 },
            { "baseID": "clackra", "archetypeID": "0", "instanceID": "a2", "tier": 1, "level": 1 }],
          "characters": [{ "baseID": "nima", "instanceID": "h1", "tier": 3, "level": 2, "boostLevels": [1, 5, 0],
            "energy": 40, "energyReportDate": "2030-05-17T10:00:00.000Z" }],
          "lootBoxes": [{ "baseID": "crystal_common", "instanceID": "b1", "startUnlockDate": "2030-05-17T09:30:00.000Z" },
            { "baseID": "crystal_rare", "instanceID": "b2" }],
          "mapProgress": [{ "mapID": "MapTrainingMode", "zones": { "MapTrainingModeZone01": { "nodes": {
            "MapTrainingModeZone01Encounter01": { "state": "COMPLETE" }, "MapTrainingModeZone01Encounter02": { "state": "VISITED" } } } } },
            { "mapID": "ClosedLongAgo", "zones": { "z": { "nodes": { "n": { "state": "COMPLETE" } } } } }],
          "currencies": [{ "currencyType": "BasicCurrency", "totalAmount": 500 }],
          "userTags": ["secured", "age:young"], "customDataStore": { "lootOpened": 3 }
        }
        """;

    /// <summary>
    /// The unknown alien a3 was in the middle slot. That slot stays empty and the others don't move
    /// up, so the team reads h1,a2,,a1,b1. Values missing from the stored profile become 0, such as
    /// the PremiumCurrency and the xp of a2.
    /// </summary>
    [Fact]
    public void A_returning_players_profile_is_restored_without_items_that_no_longer_exist()
    {
        // An alien that no longer exists is logged as an error.
        using var profile = new TestProfile(StoredProfile) { ExpectsErrors = true };
        // The timer of the second crystal hasn't started: this is its default date.
        Assert.Equal(
        [
            "BasicCurrency 500", "PremiumCurrency 0",
            "alien a1 bolgrum tier 2 level 4 xp 30", "alien a2 clackra tier 1 level 1 xp 0",
            "hero h1 nima tier 3 level 2 boosts 1,5,0 energy 40",
            "box b1 crystal_common reduced 0 since 2030-05-17 09:30", "box b2 crystal_rare reduced 0 since 1969-12-31 23:59",
            "team h1,a2,,a1,b1", "tags age:young,secured", """keys {"lootOpened":3}""",
        ], profile.Describe());
        // Aliens restored from the stored profile must not be presented to the player as new ones.
        Assert.Equal(0, profile.Inventory.GetNewAlienCount());
        var map = profile.Maps.GetExistingMapProgress("MapTrainingMode")!;
        // The second encounter was only visited, so the first one is the last that was beaten.
        Assert.Equal(new("MapTrainingModeZone01", "MapTrainingModeZone01Encounter01"), map.GetLastBeatenZoneAndNode());
        // A map that the game doesn't know is dropped, even with a completed node.
        Assert.Null(profile.Maps.GetExistingMapProgress("ClosedLongAgo"));
    }

    [Fact]
    public void A_player_whose_only_hero_was_removed_from_the_game_can_still_fight()
    {
        // Replacing the hero's baseID makes him unknown to the game, while equippedCharacters
        // still refers to his instance h1.
        using var profile = new TestProfile(StoredProfile.Replace("nima", "of_old")) { ExpectsErrors = true };
        Assert.Empty(profile.Inventory.GetAllCharacters());
        // The team still names the removed hero, which is enough to start a battle.
        Assert.True(profile.Inventory.AnyCharacterEquipped());
    }

    /// <param name="changes">The changes in the server's response.</param>
    /// <param name="expected">A line of the profile's description afterwards.</param>
    /// <param name="expectedEvent">The analytics event with its parameters. Null if nothing is reported.</param>
    [Theory]
    [InlineData("""{ "addedCurrency": [{ "currencyType": "PremiumCurrency", "deltaAmount": 50, "totalAmount": 1200 }] }""",
        "PremiumCurrency 1200", "ReceivedCurrencyPremium itembaseid=PremiumCurrency currencyamount=50")]
    [InlineData("""{ "removedCurrency": [{ "currencyType": "BasicCurrency", "deltaAmount": -30, "totalAmount": 0 }] }""",
        "BasicCurrency 0", "SpentCurrencyStandard itembaseid=BasicCurrency currencyamount=30")]
    [InlineData("""{ "levelUpAliens": [{ "instanceID": "a1", "deltaLevel": 1, "newLevel": 6, "totalXP": 0 }] }""",
        "alien a1 bolgrum tier 2 level 6 xp 0",
        "ReceivedAlienLevelUp itembaseid=bolgrum iteminstanceid=a1 alientypeid=stone itemtier=2 itemlevel=6 itemxp=0")]
    [InlineData("""{ "alienXPs": [{ "instanceID": "a1", "deltaXP": 5, "totalXP": 35 }] }""",
        "alien a1 bolgrum tier 2 level 4 xp 35",
        "ReceivedAlienXP itembaseid=bolgrum iteminstanceid=a1 alientypeid=stone itemtier=2 itemlevel=4 itemxp=5")]
    // A new alien has no experience, whatever the response says.
    [InlineData("""{ "addedAliens": [{ "baseID": "clackra", "archetypeID": "1", "instanceID": "a9", "tier": 1, "level": 2, "xp": 40 }] }""",
        "alien a9 clackra tier 1 level 2 xp 0",
        "ReceivedAlien itembaseid=clackra iteminstanceid=a9 archetypeid=1 itemtier=1 itemlevel=2 itemxp=0 alientypeid=stone")]
    [InlineData("""{ "levelUpCharacters": [{ "instanceID": "h1", "deltaLevel": 1, "newLevel": 3 }] }""",
        "hero h1 nima tier 3 level 3 boosts 1,5,0 energy 40", null)]
    // A boost always rises by one level. The new level is only reported to analytics.
    [InlineData("""{ "levelUpCharacterBoosts": [{ "instanceID": "h1", "deltaLevel": 1, "slotIndex": 0, "newLevel": 3 }] }""",
        "hero h1 nima tier 3 level 2 boosts 2,5,0 energy 40",
        "ImprovedCharacterBoost itembaseid=nima iteminstanceid=h1 itemtier=3 itemlevel=3 itemsecondaryid=boost_warm_start")]
    [InlineData("""{ "setCharacterEnergy": [{ "instanceID": "h1", "totalEnergy": 7, "date": "2030-05-17T10:00:00.000Z" }] }""",
        "hero h1 nima tier 3 level 2 boosts 1,5,0 energy 7", null)]
    [InlineData("""{ "startLootBoxUnlocking": { "instanceID": "b2", "unlockingDate": "2030-05-17T10:00:00.000Z" } }""",
        "box b2 crystal_rare reduced 0 since 2030-05-17 10:00", null)]
    [InlineData("""{ "reduceLootBoxTimer": [{ "instanceID": "b1", "deltaSeconds": 60, "totalSeconds": 90 }] }""",
        "box b1 crystal_common reduced 90 since 2030-05-17 09:30",
        "ReceivedLootBoxTimerReduce itembaseid=crystal_common iteminstanceid=b1 timeseconds=60")]
    [InlineData("""{ "removeUserTags": ["secured"], "setUserTags": ["age:old"] }""", "tags age:old", null)]
    // Keys are removed after the new ones were set, whatever their order in the response.
    [InlineData("""{ "removeKeyValues": ["a"], "setKeyValues": [{ "a": 1 }, { "lootOpened": 4 }] }""", """keys {"lootOpened":4}""", null)]
    [InlineData("""{ "characterLoadout": ["h9"], "alienLoadout": ["a1"] }""", "team h1,a2,,a1,b1", null)]
    public void Confirmed_changes_other_than_the_team_are_applied_and_some_are_reported_to_analytics(string changes, string expected, string? expectedEvent)
    {
        using var profile = new TestProfile(StoredProfile) { ExpectsErrors = true };
        // A response needs a change to answer, so one is sent first. Its content doesn't matter,
        // because the profile changes by what the response says.
        var response = profile.Send();
        // Where the response has both a difference and a total, the total is stored and the
        // difference is reported. The timer case gives deltaSeconds 60 and totalSeconds 90: the
        // crystal ends with 90, the event says 60. Spent currency is reported without its sign, so
        // -30 becomes 30.
        profile.Respond(changeNumber: 1, changes);
        profile.Step();
        Assert.True(response.IsResolved());
        // The expected text has to equal one whole line of the description. The other lines aren't
        // checked.
        Assert.Contains(expected, profile.Describe());
        // SingleOrDefault gives null if there was no event, which matches a null expectation, and
        // throws if there was more than one. So a change that is reported twice fails the test.
        Assert.Equal(expectedEvent, profile.Events.SingleOrDefault());
    }

    [Fact]
    public void Removed_aliens_heroes_and_crystals_are_reported_to_analytics()
    {
        using var profile = new TestProfile(StoredProfile) { ExpectsErrors = true };
        profile.Send();
        // The response names only ids. An id that the player doesn't own, such as "unknown", leads
        // to no event.
        profile.Respond(changeNumber: 1, """{ "removedAliens": ["a1", "unknown"], "removedLootBoxes": ["b1"], "removedCharacters": ["h1"] }""");
        profile.Step();
        // The order is fixed by the game and not by the response: heroes come first, then aliens,
        // then crystals. Level, stars and experience are those the items had in the profile, so
        // they have to be looked up before the items are removed.
        Assert.Equal(
        [
            "SpentCharacter itembaseid=nima iteminstanceid=h1 itemtier=3",
            "SpentAlien itembaseid=bolgrum iteminstanceid=a1 alientypeid=stone itemtier=2 itemlevel=4 itemxp=30",
            "SpentLootBox itembaseid=crystal_common iteminstanceid=b1",
        ], profile.Events);
        // Of the three stored aliens, a3 was never restored and a1 is now removed, which leaves
        // a2.
        Assert.Single(profile.Inventory.GetAllAliens());
        Assert.Empty(profile.Inventory.GetAllCharacters());
    }

    [Fact]
    public void The_map_progress_keeps_bout_results_and_can_be_reset_by_zone_or_as_a_whole()
    {
        using var profile = new TestProfile(StoredProfile) { ExpectsErrors = true };
        profile.Send();
        // One response resets a zone and reports a bout in another zone, z, so the reset must not
        // take the new result with it. The reset of an unknown map has no effect on the rest.
        profile.Respond(changeNumber: 1, """
            { "mapReset": [{ "mapID": "MapTrainingMode", "zoneID": "MapTrainingModeZone01" }, { "mapID": "Unknown" }],
              "mapEncounterResults": [{ "mapID": "MapTrainingMode", "zoneID": "z", "nodeID": "n", "outcome": "TIE", "state": "VISITED" }] }
            """);
        profile.Step();
        var map = profile.Maps.GetExistingMapProgress("MapTrainingMode")!;
        // The completed encounter went with its zone, and the new node is only VISITED, which
        // doesn't count as completed.
        Assert.Equal(0, map.NumberOfCompletedNodes());
        Assert.Equal(EncounterOutcome.tie, map.PopEncounterResult()!.Outcome);

        // Change 1 has been answered, so this one has the number 2.
        profile.Send();
        // Without a zoneID the whole map is reset, and its progress is then null and not an empty
        // object.
        profile.Respond(changeNumber: 2, """{ "mapReset": [{ "mapID": "MapTrainingMode" }] }""");
        profile.Step();
        Assert.Null(profile.Maps.GetExistingMapProgress("MapTrainingMode"));
    }

    [Fact]
    public void Responses_of_the_server_are_applied_in_order_and_before_their_promises_resolve()
    {
        using var profile = new TestProfile();
        var amounts = new List<int>();
        // The callback notes the balance at the moment its promise resolves. That makes the order
        // visible: if both responses were applied before the promises resolved, the list would be
        // 20, 20.
        profile.Send().Done(() => amounts.Add(profile.Inventory.GetCurrency(CurrencyType.BasicCurrency)));
        profile.Send().Done(() => amounts.Add(profile.Inventory.GetCurrency(CurrencyType.BasicCurrency)));
        // The second response arrives first.
        profile.Respond(changeNumber: 2, AddedCoins(20));
        profile.Step();
        // Response 2 is held back as long as response 1 is missing, so neither promise has
        // resolved yet.
        Assert.Empty(amounts);
        profile.Respond(changeNumber: 1, AddedCoins(10));
        profile.Step();
        // A single Step was enough for both: the arrival of the first response releases the
        // waiting second one.
        Assert.Equal([10, 20], amounts);
    }

    [Theory]
    [InlineData(false, ProfileStatusCode.UpdateProfile_IllegalModificationChange)]
    [InlineData(true, ProfileStatusCode.UpdateProfile_FailedToParseResponse)]
    public void After_a_failed_profile_change_no_later_response_is_applied(bool failsWhileApplying, ProfileStatusCode expected)
    {
        using var profile = new TestProfile() { ExpectsErrors = true };
        // ToArray is needed because Select runs only when it is enumerated. It sends the three
        // changes once, now, and keeps their promises for the checks below.
        var responses = Enumerable.Range(0, 3).Select(_ => profile.Send()).ToArray();
        profile.Respond(changeNumber: 1, AddedCoins(10));
        if (failsWhileApplying)
        {
            // The handler throws while response 2 is being applied, as the balance is 20 only
            // then. The 10 coins of response 1 pass without an exception.
            profile.Inventory.WalletChanged += () =>
            {
                if (profile.Inventory.GetCurrency(CurrencyType.BasicCurrency) == 20) throw new InvalidOperationException();
            };
            profile.Respond(changeNumber: 2, AddedCoins(20));
        }
        else
        {
            // Here the server itself refuses the change, and its code has to reach the caller
            // unchanged.
            profile.Refuse(changeNumber: 2, ProfileStatusCode.UpdateProfile_IllegalModificationChange);
        }
        profile.Respond(changeNumber: 3, AddedCoins(30));
        // One step for each response, so that the third can't be pending merely because it had no
        // turn.
        for (int i = 0; i < 3; i++) profile.Step();

        Assert.True(responses[0].IsResolved());
        // The caller gets the same type of exception in both cases. An exception thrown while
        // applying is turned into the code for a response that couldn't be parsed.
        Assert.Equal((int)expected, Assert.IsType<Vell.Framework.Online.RequestFailedException>(responses[1].Error).StatusCode);
        // The third promise is neither resolved nor rejected, although its response has arrived.
        Assert.True(responses[2].IsPending());
        // Only the third amount is ruled out, because the balance at the failure differs: in one
        // case the handler throws when the wallet already shows 20, in the other change 2 was
        // refused.
        Assert.NotEqual(30, profile.Inventory.GetCurrency(CurrencyType.BasicCurrency));
        // The failure is also fatal for the whole profile, with the same code as in the promise.
        Assert.Equal((int)expected, profile.FatalCode);
    }

    /// <summary>
    /// The total sets the balance, as the tests compare it directly. The difference stays at 10 in
    /// each response, which fits totals that rise by 10 from one to the next.
    /// </summary>
    static string AddedCoins(int total) =>
        $$"""{ "addedCurrency": [{ "currencyType": "BasicCurrency", "deltaAmount": 10, "totalAmount": {{total}} }] }""";
}
