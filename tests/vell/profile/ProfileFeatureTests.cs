using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public class ProfileFeatureTests
{
    /// <summary>Aliens as "id base form stars level".</summary>
    [Theory]
    [InlineData("", "n1 bolgrum 0 1 1", "")]
    [InlineData("o1 bolgrum 0 2 1", "n1 bolgrum 0 2 1", "n1")]
    [InlineData("o1 bolgrum 0 3 1", "n1 bolgrum 0 3 1", "n1")]
    [InlineData("o1 bolgrum 0 3 1,o2 bolgrum 0 2 5", "n1 bolgrum 0 2 3", "")]
    [InlineData("o1 bolgrum 1 5 9", "n1 bolgrum 0 1 1", "")]
    [InlineData("o1 bolgrum 0 5 9", "n1 bolgrum 0 4 1", "")]
    [InlineData("", "n1 bolgrum 0 1 1,n2 bolgrum 0 1 1,n3 bolgrum 0 1 1", "n1,n2")]
    [InlineData("", "n1 bolgrum 0 1 1,n2 bolgrum 0 3 1", "n1")]
    public void Only_copies_of_what_is_kept_are_sold_at_once(string owned, string drawn, string sold)
    {
        using var player = new TestProfile($$"""{ "aliens": [{{Aliens(owned)}}] }""");
        var receipt = player.Receive($$"""{ "addedAliens": [{{Aliens(drawn)}}] }""");
        var request = TestRequests.Factory.Create(ProfileModificationReason.AutoSell);

        Assert.Equal(sold != "", player.Get<ItemAutosellService>().AutosellAlienBasedOnReceipt(request, receipt, AutosellType.THREE_STAR_AND_UNDER.GetMaxTierToSell()));
        Assert.Equal(sold, string.Join(',', request.Items.EnumerateAll<ProfileRequestItemRemoveAlien>().Select(item => item.InstanceID)));
    }

    [Fact]
    public void Heroes_are_sold_at_once_up_to_the_same_stars()
    {
        using var player = new TestProfile("""{ "characters": [{ "baseID": "toby", "instanceID": "o1", "tier": 4, "level": 1 }] }""");
        var receipt = player.Receive("""
            { "addedCharacters": [{ "baseID": "toby", "instanceID": "n3", "tier": 3, "level": 9 }, { "baseID": "toby", "instanceID": "n4", "tier": 4, "level": 1 }] }
            """);
        var request = TestRequests.Factory.Create(ProfileModificationReason.AutoSell);

        Assert.True(player.Get<ItemAutosellService>().AutosellCharacterBasedOnReceipt(request, receipt, maxTierForAutosell: 3));
        Assert.Equal(["n3"], request.Items.EnumerateAll<ProfileRequestItemRemoveCharacter>().Select(item => item.InstanceID));
    }

    static string Aliens(string aliens) => string.Join(',', aliens.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(alien => alien.Split(' ')).Select(
        it => $$"""{ "instanceID": "{{it[0]}}", "baseID": "{{it[1]}}", "archetypeID": "{{it[2]}}", "tier": {{it[3]}}, "level": {{it[4]}} }"""));

    [Theory]
    [InlineData("2010-06-15", "2023-06-14", 12, false, false)]
    [InlineData("2010-06-15", "2023-06-15", 13, true, true)]
    [InlineData("2004-02-29", "2023-02-28", 18, true, true)]
    [InlineData("2004-02-29", "2024-02-29", 20, true, true)]
    public void Birthdays_are_days_of_the_server(string birth, string today, int age, bool isBirthday, bool isOldEnough)
    {
        using var player = new TestProfile($$"""{ "birthDate": { "date": "{{birth}}T00:00:00.000Z" } }""");
        player.Time.Now = DateTime.Parse(today + "T23:59:00Z").ToUniversalTime();
        var gate = player.Get<AgeGateProfileInterface>();
        Assert.Equal((age, isBirthday, isOldEnough), (gate.AgeInYears, gate.IsBirthdayToday, gate.UserIsOlderThanGatedAge));
    }

    [Fact]
    public void An_age_counts_when_the_server_knows_it_and_a_mark_counts_more()
    {
        using var profile = new TestProfile();
        var gate = profile.Get<AgeGateProfileInterface>();
        var request = TestRequests.Factory.Create(ProfileModificationReason.AgeGatePrompt);
        gate.SetUserBirthDate(request, new(1990, 1, 2));
        Assert.False(gate.UserHasAnsweredAgeGate);
        Assert.False(gate.UserIsOlderThanGatedAge);

        request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.AgeGatePrompt);
        gate.SetUserBirthDate(request, new(1990, 1, 2));
        profile.Facade.SendCustomRequest(request);
        Assert.Equal(["AgeGatePrompt {'setBirthDate':{'date':'1990-01-02T00:00:00.000Z'}}"], profile.TakeSentChanges());
        profile.Answer(1, """{ "setBirthDate": { "date": "1990-01-02T00:00:00.000Z" } }""");
        profile.Step();
        Assert.Equal((new DateTime(1990, 1, 2), true), (gate.BirthDate, gate.UserIsOlderThanGatedAge));

        profile.Tags.SetTag("age:young");
        Assert.False(gate.UserIsOlderThanGatedAge);
    }

    [Fact]
    public void Options_go_with_the_account()
    {
        using var profile = new TestProfile();
        var options = profile.Get<PersistantPreferenceManager>();
        Assert.Equal((AutosellType.THREE_STAR_AND_UNDER, AutosellType.THREE_STAR_AND_UNDER), (options.EnableAutosellAlien, options.EnableAutosellCharacter));
        options.EnableAutosellAlien = AutosellType.ALL;
        options.SaveValuesIfDirty();
        options.SaveValuesIfDirty();
        const string stored = "'type':'PersistantPreference','instanceID':'PersistantPreference','set':{'EnableAutosellCharacter':'threeOrLess','EnableAutosellAlien':'all'}";
        Assert.Equal([$"Options {{'createdCustomItem':[{{{stored}}}]}}"], profile.TakeSentChanges());
    }

    [Theory]
    [InlineData("'EnableAutosellAlien':false,'EnableAutosellCharacter':true", AutosellType.NONE, AutosellType.THREE_STAR_AND_UNDER)]
    [InlineData("'EnableAutosellAlien':'oneOrLess','EnableAutosellCharacter':'some'", AutosellType.ONE_STAR, AutosellType.NONE)]
    public void Old_options_are_understood(string stored, AutosellType aliens, AutosellType heroes)
    {
        string item = "{'customItems':[{'type':'PersistantPreference','instanceID':'PersistantPreference'," + stored + "}]}";
        using var player = new TestProfile(item.Replace('\'', '"'));
        var options = player.Get<PersistantPreferenceManager>();
        Assert.Equal((aliens, heroes), (options.EnableAutosellAlien, options.EnableAutosellCharacter));
    }

    [Theory]
    [InlineData("SHORT23", null, CodeRedeemOutcome.InvalidCode)]
    [InlineData("CODEWITHAZERO0", null, CodeRedeemOutcome.InvalidCode)]
    [InlineData("SUMMER24", "INVALID", CodeRedeemOutcome.InvalidCode)]
    [InlineData("SUMMER24", "used", CodeRedeemOutcome.CodeAlreadyUsed)]
    [InlineData("SUMMER24", "REDEEMED", CodeRedeemOutcome.SuccessfullyClaimed)]
    public void Codes_are_judged_by_the_server(string code, string? state, CodeRedeemOutcome outcome)
    {
        using var profile = new TestProfile();
        var redeemed = profile.Get<GameCodeRedeemInterface>().RedeemCode(code);
        Assert.Equal(state == null ? [] : [$"CodeRedeem {{'redeemCodes':[{{'code':'{code}'}}]}}"], profile.TakeSentChanges());
        if (state != null) profile.Answer(1, $$"""{ "redeemCodes": [{ "code": "{{code}}", "state": "{{state}}", "type": "MULTI" }] }""");
        profile.Step();
        Assert.Equal(outcome, redeemed.Result.Outcome);
    }

    [Theory]
    [InlineData("usd", 1)]
    [InlineData("eur", .9090)]
    [InlineData("XXX", 0)]
    public void Prices_are_reckoned_in_dollars(string currency, float rate)
    {
        using var test = new TestWorld();
        Assert.Equal(rate, new HardCodedCurrencyConverter().GetConversionRateToUSD(currency), 4);
    }
}
