using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public sealed class ProfileInterfaceTests : IDisposable
{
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
    public void The_server_hears_of_a_changed_team_before_the_next_request_and_only_once()
    {
        Facade.EquipAlien(2, "a1");
        Facade.WithdrawCurrency(ProfileModificationReason.Shop, CurrencyType.BasicCurrency, 10);
        Facade.ReturningUserInitialization();
        Assert.Equal(
            ["EquipItems {'alienLoadout':['','a2','a1']}", "Shop {'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-10}]}",
             "Initialization {}"], profile.TakeSentChanges());

        Facade.EquipAlien(0, "a1");
        Facade.EquipAlien(2, "a1");
        Assert.True(Facade.CheckAndSendInventorySnapshots().IsResolved());
        Assert.Empty(profile.TakeSentChanges());
    }

    /// <summary>The door opens before the profile's teams are in their places.</summary>
    [Fact]
    public void A_team_that_is_sent_home_stays_there()
    {
        using var late = new TestProfile();
        _ = late.Facade;
        late.Inventory.EquipAlien(0, "a1");

        late.Facade.UnequipAlien("a1");
        late.Facade.FlushAll();
        Assert.Equal(["EquipItems {'alienLoadout':['','','']}"], late.TakeSentChanges());
    }

    [Fact]
    public void Level_ups_are_paid_for_or_refused()
    {
        Assert.Equal("The highest level is reached", Facade.PerformAlienLevelUpInMenu("a1", CurrencyType.BasicCurrency).Error!.Message);
        Assert.Equal("Not enough PremiumCurrency", Facade.PerformAlienLevelUpInMenu("a2", CurrencyType.PremiumCurrency).Error!.Message);
        Assert.Empty(profile.TakeSentChanges());

        Facade.PerformAlienLevelUpInCombat("a2");
        Assert.Equal("The last level is still on its way", Facade.PerformAlienLevelUpInMenu("a2", CurrencyType.BasicCurrency).Error!.Message);
        Facade.PerformCharacterLevelUp("h1", CurrencyType.BasicCurrency);
        const string price = "'removedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':-25}]";
        Assert.Equal(
            [$"AlienManualLevelInCombat {{'levelUpAliens':[{{'instanceID':'a2','deltaLevel':1}}],{price}}}",
             $"CharacterManualLevelInMenu {{'levelUpCharacters':[{{'instanceID':'h1','deltaLevel':1}}],{price}}}"], profile.TakeSentChanges());

        profile.Inventory.SetCharacterLevel("h1", 5);
        Assert.Equal("The highest level is reached", Facade.PerformCharacterLevelUp("h1", CurrencyType.BasicCurrency).Error!.Message);
    }

    [Fact]
    public void A_new_player_gets_a_team_and_then_the_account_is_kept()
    {
        using var beginner = new TestProfile();
        var started = beginner.Facade.ApplyStartingProfile();
        const string gifts = """
            {'addedCharacters':[{'baseID':'vell','instanceID':'NEW','tier':1,'level':1}],
            'addedAliens':[{'baseID':'rhamok','archetypeID':'0','instanceID':'NEW','tier':1,'level':1},
            {'baseID':'lumbell','archetypeID':'0','instanceID':'NEW','tier':1,'level':1}],
            'addedCurrency':[{'currencyType':'BasicCurrency','deltaAmount':150},{'currencyType':'PremiumCurrency','deltaAmount':20}]}
            """;
        Assert.Equal(["StartingProfile " + gifts.ReplaceLineEndings("")], beginner.TakeSentChanges());

        beginner.Answer(1, """
            { "addedCharacters": [{ "baseID": "vell", "instanceID": "h", "tier": 1, "level": 1 }],
              "addedAliens": [{ "baseID": "rhamok", "archetypeID": "0", "instanceID": "a", "tier": 1, "level": 1 }] }
            """);
        Assert.Equal(["EquipItems {'characterLoadout':['NEW'],'alienLoadout':['NEW','NEW','']}"], beginner.TakeSentChanges());
        Assert.False(beginner.HasStoredCredentials);

        beginner.Answer(2, "{}");
        beginner.Step();
        Assert.Equal((true, "ME", "secret"), (started.IsResolved(), beginner.StoredUserID, beginner.StoredSecretKey));
    }
}
