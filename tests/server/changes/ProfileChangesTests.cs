namespace Vell.Server.Tests.Changes;

/// <summary>Tests how the server applies each kind of change in a modification.</summary>
public sealed class ProfileChangesTests : IDisposable
{
    /// <summary>A player with 1000 coins, 100 gems, two aliens, a hero and a crystal.</summary>
    const string StartingProfile = """
        {'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1000},{'currencyType':'PremiumCurrency','deltaAmount':100}],
        'addedCharacters':[{'baseID':'vell','instanceID':'hero','tier':3,'level':1}],
        'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':1,'level':3},{'baseID':'lumbell','archetypeID':'1','instanceID':'bell','tier':1,'level':5}],
        'addedLootBoxes':[{'baseID':'crystal_common','instanceID':'box','readyToOpen':false}],
        'characterLoadout':['hero'],'alienLoadout':['ram','','bell']}
        """;

    readonly TestServer server = new(options =>
    {
        // In bytes, for a single text or item and for the whole profile: small enough for a test to exceed them.
        (options.LargestThing, options.LargestProfile) = (1000, 3700);
        options.Codes = new()
        {
            ["SUMMER24"] = new() { IsShared = true, BasicCurrency = 50, LootBoxes = ["crystal_common"] },
            ["JUSTTHEE"] = new() { PremiumCurrency = 5, Sku = "poster" },
        };
    });
    readonly TestPlayer player;

    public ProfileChangesTests()
    {
        player = new(server.Address);
        player.Start();
        Assert.Equal(Status.Success, player.Modify(StartingProfile, "StartingProfile").Status);
    }

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("{}", "{}", null)]
    // Currencies are added before others are removed, so the player can pay 1010 coins.
    [InlineData(
        "{'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-1010}],'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':30}]}",
        "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':30,'totalAmount':1030}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-1010,'totalAmount':20}]}",
        "{'currencyType':'BasicCurrency','totalAmount':20}")]
    [InlineData("{'removedAliens':['bell']}", "{'removedAliens':['bell']}", "'equippedAliens':['ram','','']")]
    // The slot of an alien that the player doesn't own becomes empty.
    [InlineData("{'alienLoadout':['bell','sold']}", "{'alienLoadout':['bell','sold']}", "'equippedAliens':['bell','']")]
    // A level-up by 0 levels is invalid, so the experience isn't added either.
    [InlineData(
        "{'alienXPs':[{'instanceID':'ram','deltaXP':130}],'levelUpAliens':[{'instanceID':'bell','deltaLevel':0}]}", null, null)]
    [InlineData(
        "{'alienXPs':[{'instanceID':'ram','deltaXP':130}]}", "{'alienXPs':[{'instanceID':'ram','deltaXP':130,'totalXP':130}]}", "'instanceID':'ram','tier':1,'level':3,'xp':130}")]
    [InlineData(
        "{'levelUpAliens':[{'instanceID':'ram','deltaLevel':1}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-75}]}",
        "{'levelUpAliens':[{'instanceID':'ram','deltaLevel':1,'newLevel':4,'totalXP':0}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-75,'totalAmount':925}]}",
        "'instanceID':'ram','tier':1,'level':4")]
    // Less than the price of the level, which is 75 coins.
    [InlineData("{'levelUpAliens':[{'instanceID':'ram','deltaLevel':1}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-70}]}", null, null)]
    // Aliens of tier 1 can't exceed level 5.
    [InlineData("{'levelUpAliens':[{'instanceID':'bell','deltaLevel':1}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-500}]}", null, null)]
    [InlineData(
        "{'levelUpCharacters':[{'instanceID':'hero','deltaLevel':1}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-25}]}",
        "{'levelUpCharacters':[{'instanceID':'hero','deltaLevel':1,'newLevel':2}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-25,'totalAmount':975}]}",
        "'instanceID':'hero','tier':3,'level':2")]
    [InlineData(
        "{'levelUpCharacterBoosts':[{'instanceID':'hero','slotIndex':1,'deltaLevel':1}],'removedCurrency':[{'currencyType':'PremiumCurrency','deltaAmount':-40}]}",
        "{'levelUpCharacterBoosts':[{'instanceID':'hero','slotIndex':1,'deltaLevel':1,'newLevel':1}],'removedCurrency':[{'currencyType':'PremiumCurrency','deltaAmount':-40,'totalAmount':60}]}",
        "'boostLevels':[0,1,0]")]
    // Less than the price, which is 40 gems.
    [InlineData("{'levelUpCharacterBoosts':[{'instanceID':'hero','slotIndex':1,'deltaLevel':1}],'removedCurrency':[{'currencyType':'PremiumCurrency','deltaAmount':-20}]}", null, null)]
    // The first level of these slots costs 40 and 20 gems. The other four levels cost 1200 coins in total.
    [InlineData(
        "{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':200}],'levelUpCharacterBoosts':[{'instanceID':'hero','slotIndex':1,'deltaLevel':1},{'instanceID':'hero','slotIndex':0,'deltaLevel':5}],'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-1200},{'currencyType':'PremiumCurrency','deltaAmount':-60}]}",
        "{'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-1200,'totalAmount':0},{'currencyType':'PremiumCurrency','deltaAmount':-60,'totalAmount':40}]}", "'boostLevels':[5,1,0]")]
    [InlineData(
        "{'startLootBoxUnlocking':'box','reduceLootBoxTimer':[{'instanceID':'box','deltaSeconds':7200}]}",
        "{'startLootBoxUnlocking':{'instanceID':'box','unlockingDate':'2030-01-01T12:00:00.000Z'},'reduceLootBoxTimer':[{'instanceID':'box','deltaSeconds':7200,'totalSeconds':7200}]}",
        "'startUnlockDate':'2030-01-01T12:00:00.000Z','timerReducedSeconds':7200}")]
    // A later defeat doesn't undo a victory.
    [InlineData(
        "{'mapEncounterResults':[{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'WIN','expiry':'NOEXPIRY'},{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'LOSS','expiry':'NOEXPIRY'},{'mapID':'m','zoneID':'z','nodeID':'2','outcome':'TIE','expiry':'NOEXPIRY'}]}",
        "{'mapEncounterResults':[{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'WIN','expiry':'NOEXPIRY','state':'COMPLETE'},{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'LOSS','expiry':'NOEXPIRY','state':'COMPLETE'},{'mapID':'m','zoneID':'z','nodeID':'2','outcome':'TIE','expiry':'NOEXPIRY','state':'VISITED'}]}",
        "'zones':{'z':{'nodes':{'1':{'state':'COMPLETE'},'2':{'state':'VISITED'}}}}")]
    [InlineData(
        "{'mapEncounterResults':[{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'WIN'},{'mapID':'n','zoneID':'z','nodeID':'1','outcome':'WIN'}],'mapReset':[{'mapID':'m'}]}",
        "{'mapReset':[{'mapID':'m'}]}", "'mapProgress':[{'mapID':'n'")]
    // A tag replaces the one with the same prefix.
    [InlineData(
        "{'setKeyValues':[{'lootOpened':2},{'flags':{'a':true}}],'setUserTags':['age:young','age:old','inorganic'],'setBirthDate':{'date':'2001-02-03T00:00:00.000Z'}}",
        "{'setKeyValues':[{'lootOpened':2},{'flags':{'a':true}}],'setUserTags':['age:young','age:old','inorganic'],'setBirthDate':{'date':'2001-02-03T00:00:00.000Z'}}",
        "'customDataStore':{'lootOpened':2,'flags':{'a':true}},'userTags':['age:old','inorganic']")]
    [InlineData(
        "{'setBirthDate':{'date':'2001-02-03T00:00:00.000Z'}}", "{'setBirthDate':{'date':'2001-02-03T00:00:00.000Z'}}", "'birthDate':{'date':'2001-02-03T00:00:00.000Z'}")]
    [InlineData(
        "{'createdCustomItem':[{'type':'T','instanceID':'1','set':{'a':1,'b':'x'}}],'updatedCustomItem':[{'type':'T','instanceID':'1','set':{'c':true},'increment':{'a':2},'remove':['b']}]}",
        "{'createdCustomItem':[{'type':'T','instanceID':'1','set':{'a':1,'b':'x'},'createdItem':{'type':'T','instanceID':'1','a':1,'b':'x'}}],'updatedCustomItem':[{'type':'T','instanceID':'1','set':{'c':true},'increment':{'a':2},'remove':['b'],'updatedItem':{'type':'T','instanceID':'1','a':3,'c':true}}]}",
        "'customItems':[{'type':'T','instanceID':'1','a':3,'c':true}]")]
    // More coins than the player has, or may have.
    [InlineData("{'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-1001}],'setUserTags':['x']}", null, null)]
    [InlineData("{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1000000000}]}", null, null)]
    // A form of this alien that doesn't exist, and an ID that is already in use.
    [InlineData("{'addedAliens':[{'baseID':'rhamok','archetypeID':'2','instanceID':'new','tier':1,'level':1}]}", null, null)]
    [InlineData("{'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'ram','tier':1,'level':1}]}", null, null)]
    [InlineData("{'removedLootBoxes':['box','box']}", null, null)]
    // Amounts that aren't integers.
    [InlineData("{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':2.5}]}", null, null)]
    [InlineData("{'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':1e300}]}", null, null)]
    // A change that doesn't exist, and a key that custom items can't set.
    [InlineData("{'grant':['everything']}", null, null)]
    [InlineData("{'updatedCustomItem':[{'type':'T','instanceID':'1','set':{'userID':'2'}}]}", null, null)]
    public void A_modification_is_either_applied_completely_or_refused_as_a_whole(string request, string? expectedResponse, string? expectedInProfile)
    {
        // Without an expected response, the request must be refused.
        bool isValid = expectedResponse != null;
        string before = player.LoadProfile();

        var (status, changes) = player.Modify(request);

        Assert.Equal(isValid, status == Status.Success);
        Assert.Equal(isValid, changes != "");
        // The response may start with the progress of challenges, so its opening bracket isn't compared.
        if (isValid) Assert.EndsWith(expectedResponse![1..], changes);
        else Assert.Equal(before, player.LoadProfile());
        if (expectedInProfile != null) Assert.Contains(expectedInProfile, player.LoadProfile());
    }

    [Fact]
    public void A_code_grants_its_gifts_once_or_once_per_player_if_it_is_shared()
    {
        Assert.Contains("[{'code':'NOTTHERE','state':'INVALID'}]", Redeem(player, "NOTTHERE"));
        string gifts = Redeem(player, "SUMMER24");
        Assert.Contains("{'code':'SUMMER24','type':'MULTI','sku':'','state':'REDEEMED'}", gifts);
        Assert.Contains("'totalAmount':1050", gifts);
        Assert.Contains("'baseID':'crystal_common'", gifts);
        Assert.Contains("'readyToOpen':true", gifts);
        Assert.Contains("'state':'USED'", Redeem(player, "SUMMER24"));
        gifts = Redeem(player, "JUSTTHEE");
        Assert.Contains("'sku':'poster','state':'REDEEMED'", gifts);
        Assert.Contains("'totalAmount':105", gifts);

        var other = new TestPlayer(server.Address);
        other.Start();
        Assert.Contains("'state':'REDEEMED'", Redeem(other, "SUMMER24"));
        Assert.Contains("'state':'USED'", Redeem(other, "JUSTTHEE"));

        static string Redeem(TestPlayer player, string code) => player.Modify($"{{'redeemCodes':[{{'code':'{code}'}}]}}", "CodeRedeem").Changes;
    }

    [Fact]
    public void A_gift_can_be_claimed_once_and_a_daily_gift_once_a_day()
    {
        Assert.Equal(Status.Success, Claim("{'id':'welcome'}"));
        // Upper and lower case don't matter.
        Assert.Equal(Status.IllegalChange, Claim("{'id':'Welcome'}"));
        // Gifts that were claimed earlier may be listed again beside a new one. Only daily gifts have a date, which the server doesn't compare with its clock.
        Assert.Equal(Status.Success, Claim("{'id':'welcome'},{'id':'snack','date':'2030-01-01T12:00:00.000Z'}"));
        Assert.Equal(Status.IllegalChange, Claim("{'id':'snack','date':'2030-01-01T13:00:00.000Z'}"));
        Assert.Equal(Status.Success, Claim("{'id':'snack','date':'2030-01-02T00:00:00.000Z'}"));

        int Claim(string claims) => player.Modify($"{{'setKeyValues':[{{'claimedGiftBoxes':{{'claimed_sched_gbs':[{claims}]}}}}]}}", "ClaimGiftBox").Status;
    }

    [Fact]
    public void The_size_of_a_profile_is_limited_but_a_full_profile_still_accepts_what_is_won()
    {
        // One text fits into an entry, two don't. The profile has room for two entries with such a text, but not for a third one.
        string text = new('x', 900);
        Assert.Equal(Status.Success, Set("a", text));
        Assert.Equal(Status.IllegalChange, Set("a", text + text));
        Assert.Equal(Status.Success, Set("b", text));
        Assert.Equal(Status.IllegalChange, Set("c", text));
        Assert.Equal(Status.Success, Set("a", "less"));
        Assert.Equal(Status.Success, Set("a", text));
        Assert.Equal(Status.IllegalChange, player.Modify($"{{'setUserTags':['{text}{text}']}}").Status);
        Assert.Equal(Status.IllegalChange, player.Modify($"{{'createdCustomItem':[{{'type':'T','instanceID':'1','set':{{'a':'{text}{text}'}}}}]}}").Status);
        // A modification may set up to 100 values.
        Assert.Equal(Status.MalformedChange, player.Modify($"{{'setKeyValues':[{string.Join(',', Enumerable.Repeat("{'a':1}", 101))}]}}").Status);

        Assert.Equal(Status.Success, player.Modify("""
            {'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':25}],'alienXPs':[{'instanceID':'ram','deltaXP':12}],
            'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'prize','tier':1,'level':1}],
            'mapEncounterResults':[{'mapID':'m','zoneID':'z','nodeID':'1','outcome':'WIN','expiry':'NOEXPIRY'}]}
            """).Status);

        int Set(string key, string value) => player.Modify($"{{'setKeyValues':[{{'{key}':'{value}'}}]}}").Status;
    }

    [Fact]
    public void The_progress_on_an_expired_map_is_deleted()
    {
        player.Modify("{'mapEncounterResults':[{'mapID':'week','zoneID':'z','nodeID':'1','outcome':'WIN','expiry':'2030-01-02T00:00:00.000Z'}]}");
        Assert.Contains("'week'", player.LoadProfile());
        // The clock of a test server starts at noon on 1 January 2030.
        server.Clock.Advance(TimeSpan.FromHours(12));
        Assert.DoesNotContain("'week'", player.LoadProfile());
    }
}
