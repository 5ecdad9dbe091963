/*
 * Checks what the ProfileInterface sends to the server when the team changes, an item levels up or
 * a new player starts, and what it refuses. Tests of a returning player use the profile in the
 * field, while those of an empty or new player build their own. xUnit creates an instance of the
 * class for each test, so changes to that field end with the test. TakeSentChanges returns the
 * requests as text and removes them, so a later call shows only what was sent since.
 */
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public sealed class ProfileInterfaceTests : IDisposable
{
    /// <summary>
    /// The values are chosen for the tests: a1 has reached the highest level of its tier and a2
    /// hasn't, the third alien slot is free, and 150 coins pay for the purchases made here. No
    /// PremiumCurrency is listed, so the player has none.
    /// </summary>
    readonly TestProfile profile = new("""
        {
          "equippedAliens": ["a1", "a2", ""], "equippedCharacters": ["h1"],
          "aliens": [{ "baseID": "bolgrum", "archetypeID": "1", "instanceID": "a1", "tier": 1, "level": 5 },
            { "baseID": "clackra", "archetypeID": "0", "instanceID": "a2", "tier": 1, "level": 1 }],
          "characters": [{ "baseID": "nima", "instanceID": "h1", "tier": 3, "level": 1 }],
          "currencies": [{ "currencyType": "BasicCurrency", "totalAmount": 150 }]
        }
        """);

    ProfileInterface Facade => profile.Facade;

    public void Dispose() => profile.Dispose();

    [Fact]
    public void A_changed_team_is_sent_to_the_server_once_and_before_the_next_request()
    {
        // The alien a1 is already in slot 0. Equipping it in slot 2 moves it, which empties slot 0
        // and gives ['','a2','a1'].
        Facade.EquipAlien(2, "a1");
        Facade.WithdrawCurrency(ProfileModificationReason.Shop, CurrencyType.BasicCurrency, 10);
        // A third request follows to show that the team isn't sent again: the EquipItems entry
        // appears once, ahead of the Shop request that caused it.
        Facade.ReturningUserInitialization();
        Assert.Equal(
            ["EquipItems {'alienLoadout':['','a2','a1']}", "Shop {'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-10}]}",
             "Initialization {}"], profile.TakeSentChanges());

        // Moving a1 to slot 0 and back ends with the team that was sent last. Only the result is
        // compared with it, so the check resolves without a request.
        Facade.EquipAlien(0, "a1");
        Facade.EquipAlien(2, "a1");
        Assert.True(Facade.CheckAndSendInventorySnapshots().IsResolved());
        Assert.Empty(profile.TakeSentChanges());
    }

    /// <summary>The ProfileInterface is created before the profile's team is in its slots, and must not take the empty team for the stored one.</summary>
    [Fact]
    public void An_unequipped_team_is_sent_even_if_the_slots_were_empty_when_the_game_began()
    {
        using var emptyProfile = new TestProfile();
        // The property is read just for its effect: the ProfileInterface has to exist before the
        // slot is filled.
        _ = emptyProfile.Facade;
        // The slot is filled in the inventory directly, so the facade isn't told about the change.
        emptyProfile.Inventory.EquipAlien(0, "a1");

        emptyProfile.Facade.UnequipAlien("a1");
        emptyProfile.Facade.FlushAll();
        // The final team is as empty as the one at the start, and yet it has to be sent.
        Assert.Equal(["EquipItems {'alienLoadout':['','','']}"], emptyProfile.TakeSentChanges());
    }

    [Fact]
    public void A_level_up_is_sent_with_its_price_or_refused_with_a_reason()
    {
        // A refusal comes back as the promise's error and nothing is sent. The limit depends on
        // the tier: a1 has one star and stops at level 5.
        Assert.Equal("The highest level is reached", Facade.PerformAlienLevelUpInMenu("a1", CurrencyType.BasicCurrency).Error!.Message);
        Assert.Equal("Not enough PremiumCurrency", Facade.PerformAlienLevelUpInMenu("a2", CurrencyType.PremiumCurrency).Error!.Message);
        Assert.Empty(profile.TakeSentChanges());

        Facade.PerformAlienLevelUpInCombat("a2");
        // No response was given to the level-up in combat, so a2 is still locked. The lock belongs
        // to that alien, and the hero in the next line can level up meanwhile.
        Assert.Equal("The previous level-up is still being saved", Facade.PerformAlienLevelUpInMenu("a2", CurrencyType.BasicCurrency).Error!.Message);
        Facade.PerformCharacterLevelUp("h1", CurrencyType.BasicCurrency);
        // With the game's settings, the first level-up costs 25 coins, for aliens and heroes alike.
        const string price = "'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-25}]";
        Assert.Equal(
            [$"AlienManualLevelInCombat {{'levelUpAliens':[{{'instanceID':'a2','deltaLevel':1}}],{price}}}",
             $"CharacterManualLevelInMenu {{'levelUpCharacters':[{{'instanceID':'h1','deltaLevel':1}}],{price}}}"], profile.TakeSentChanges());

        profile.Inventory.SetCharacterLevel("h1", 5);
        Assert.Equal("The highest level is reached", Facade.PerformCharacterLevelUp("h1", CurrencyType.BasicCurrency).Error!.Message);
    }

    [Fact]
    public void The_credentials_of_a_new_player_are_stored_once_the_first_team_is_equipped()
    {
        using var beginner = new TestProfile();
        var start = beginner.Facade.ApplyStartingProfile();
        const string gifts = """
            {'addedCharacters':[{'baseID':'vell','instanceID':'NEW','tier':1,'level':1}],
            'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'NEW','tier':1,'level':1},
            {'baseID':'lumbell','archetypeID':'0','instanceID':'NEW','tier':1,'level':1}],
            'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':150},{'currencyType':'PremiumCurrency','deltaAmount':20}]}
            """;
        // The server chooses the real ids, so the gifts are sent with NEW. The line breaks in the
        // constant are there for reading and have to be removed before comparing.
        Assert.Equal(["StartingProfile " + gifts.ReplaceLineEndings("")], beginner.TakeSentChanges());

        beginner.Respond(1, """
            { "addedCharacters": [{ "baseID": "vell", "instanceID": "h", "tier": 1, "level": 1 }],
              "addedAliens": [{ "baseID": "rhamok", "archetypeID": "0", "instanceID": "a", "tier": 1, "level": 1 }] }
            """);
        // The confirmed gifts make the facade send the first team, still under the name NEW and
        // with the third alien slot empty.
        Assert.Equal(["EquipItems {'characterLoadout':['NEW'],'alienLoadout':['NEW','NEW','']}"], beginner.TakeSentChanges());
        Assert.False(beginner.HasStoredCredentials);

        // An empty response is enough to confirm the team. Only then are the credentials stored,
        // so a start that breaks off earlier leaves none behind.
        beginner.Respond(2, "{}");
        beginner.Step();
        Assert.True(start.IsResolved());
        Assert.Equal(("ME", "secret"), (beginner.StoredUserID, beginner.StoredSecretKey));
    }
}
